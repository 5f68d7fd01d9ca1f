import { ChangeDetectionStrategy, Component, inject, type Type, ViewContainerRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Sight } from './sight';

@Component({ selector: 'app-stack', template: '', changeDetection: ChangeDetectionStrategy.OnPush })
class Stack {
  readonly pages = inject(ViewContainerRef);
}

/**
 * Opens a screen as Ionic opens a page. `leave` does what happens when the user goes to another page: the page stays
 * alive, but it is hidden and detached, so its effects don't run until it is entered again.
 */
export async function openPage<C>(
  screen: Type<C>,
  inputs: Record<string, unknown> = {},
  prepare?: (screen: C) => unknown,
) {
  const stack = TestBed.createComponent(Stack);
  const page = stack.componentInstance.pages.createComponent(screen);
  prepare?.(page.instance);
  for (const [name, value] of Object.entries(inputs)) page.setInput(name, value);
  const element: HTMLElement = page.location.nativeElement;
  const settle = () => stack.whenStable();
  await settle();
  return {
    element,
    screen: page.instance,
    settle,
    set: (name: string, value: unknown) => {
      page.setInput(name, value);
      return settle();
    },
    leave: () => {
      page.changeDetectorRef.detach();
      Sight.change(element, false);
      return settle();
    },
    enter: () => {
      page.changeDetectorRef.reattach();
      Sight.change(element, true);
      return settle();
    },
    destroy: () => stack.destroy(),
  };
}

export type KeptPage<C> = Awaited<ReturnType<typeof openPage<C>>>;
