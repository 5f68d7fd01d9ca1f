import { AppButton } from './button';
import { CheckTree } from './check-tree/check-tree';
import { ComboBox } from './combo-box/combo-box';
import { DataGrid, GridCell } from './data-grid/data-grid';
import { DateTime } from './date-time/date-time';
import { Dial } from './dial/dial';
import { TreeView } from './tree-view/tree-view';

/**
 * All desktop controls at once. A screen that needs one or two imports just these, and loads no more.
 * Not in use yet: part of the agreed interface.
 */
export const SharedModModule = [DataGrid, GridCell, CheckTree, ComboBox, AppButton, Dial, TreeView, DateTime] as const;
