/** Files that an import turns into a text. */
declare module '*.ttf' {
  const content: string;
  export default content;
}
declare module '*.png' {
  const content: string;
  export default content;
}
