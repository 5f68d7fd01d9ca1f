type Tell = (entries: { target: Element; isIntersecting: boolean }[]) => void;

/** Stands in for the browser's IntersectionObserver. jsdom lays nothing out: all is in view until a test hides it. */
export class Sight {
  private static readonly all = new Set<Sight>();
  private readonly targets = new Set<Element>();

  constructor(private readonly tell: Tell) {
    Sight.all.add(this);
  }
  observe(target: Element) {
    this.targets.add(target);
    this.tell([{ target, isIntersecting: true }]);
  }
  unobserve(target: Element) {
    this.targets.delete(target);
  }
  disconnect() {
    Sight.all.delete(this);
  }

  /** Shows or hides an element with all that stands in it. Changes that follow closely are told together. */
  static change(element: Element, ...seen: boolean[]) {
    for (const { targets, tell } of [...Sight.all])
      for (const target of targets)
        if (element.contains(target)) tell(seen.map(isIntersecting => ({ target, isIntersecting })));
  }
}
