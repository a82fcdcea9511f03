/** What only the chat draws: lines on a ground of 24 by 24, for `AppIcon`. */
export const drawings = {
  voice: 'M12 3.5a3 3 0 0 0-3 3v5a3 3 0 0 0 6 0v-5a3 3 0 0 0-3-3zM5.5 11.5a6.5 6.5 0 0 0 13 0M12 18v3',
  keyboard:
    'M3 6.5h18v11H3zM6.5 10h.01M10 10h.01M13.5 10h.01M17.5 10h.01M6.5 13.8h.01M17.5 13.8h.01M9.5 14h5',
  face: 'M12 3.5a8.5 8.5 0 1 0 0 17 8.5 8.5 0 0 0 0-17zM9 10h.01M15 10h.01M8.3 14a4.5 4.5 0 0 0 7.4 0',
  more: 'M12 3.5a8.5 8.5 0 1 0 0 17 8.5 8.5 0 0 0 0-17zM12 8v8M8 12h8',
  picture: 'M4 5h16v14H4zM4.5 17l5-5 3.5 3.5 2.5-2.5 4 4M15.5 9.5h.01',
  film: 'M4 5.5h16v13H4zM10 9.3v5.4l4.5-2.7z',
  filming: 'M3.5 7h11v10h-11zM14.5 10.5 20.5 7v10l-6-3.5',
  seen: 'M4 5h16v14H4zM12 12a2.2 2.2 0 1 0 0-4.4 2.2 2.2 0 0 0 0 4.4zM7.8 16.5a4.3 4.3 0 0 1 8.4 0',
  goods: 'M6 8.5h12l1 11.5H5zM9 11V7a3 3 0 0 1 6 0v4',
  order: 'M6 3.5h12V20.5l-3-2-3 2-3-2-3 2zM9 8.5h6M9 12.5h6',
  assistant: 'M5.5 9h13v9.5h-13zM12 9V5.5M12 5h.01M9.3 13v1.5M14.7 13v1.5M3 12.5v2.5M21 12.5v2.5',
  failed: 'M12 7v6M12 16.5h.01',
  file: 'M6 3.5h8l4 4v13H6zM14 3.5v4h4M9 13h6M9 16.5h4',
} as const
