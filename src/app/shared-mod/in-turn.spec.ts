/*
 * Checks `inTurn` with pairs of controls that note the value of `task` when they are drawn. A
 * timer raises that number, so two controls drawn in the same task would note the same one.
 */
import { ChangeDetectionStrategy, Component, ViewContainerRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { inTurn } from './in-turn';

const drawn: number[] = [];

@Component({
  selector: 'app-heavy',
  template: '{{ turn() ? draw() : "" }}',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class Heavy {
  protected readonly turn = inTurn();
  protected draw = () => drawn.push(task) && 'drawn';
}

@Component({
  template: '<app-heavy /><app-heavy />',
  imports: [Heavy],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class Form {}

let task = 0;

test('heavy controls are drawn one after the other; those of a page that was left are skipped', async () => {
  const count = setInterval(() => task++);
  TestBed.createComponent(Form).destroy();
  const stack = TestBed.createComponent(Form).componentRef.injector.get(ViewContainerRef);
  stack.createComponent(Form).changeDetectorRef.detach();
  const form = TestBed.createComponent(Form);
  await form.whenStable();
  clearInterval(count);
  expect(form.nativeElement.textContent).toBe('drawndrawn');
  // Eight controls were created. Two were destroyed and two sit in a detached view, which is never
  // checked, so four draw, each at a different count.
  expect([drawn.length, new Set(drawn).size]).toEqual([4, 4]);
});
