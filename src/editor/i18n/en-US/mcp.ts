/**
 * Holds the English texts of the MCP settings under one top-level key, `mcp`, so each path below
 * it becomes a lookup key such as `mcp.port.hint`. The Chinese dictionary is typed by this object:
 * a key added, renamed or removed here has to change there too, or the build fails. As there is no
 * `as const`, the values count as plain `string`, which lets a translation use other words. Names
 * in double braces are filled in at lookup: `{{n}} tools` with n = 12 gives "12 tools".
 * `${env:KZ54UI_TOKEN}` stands in ordinary quotes and single braces, so it is shown literally.
 */
export const mcpTexts = {
  mcp: {
    title: 'AI Design Settings',
    loading: 'Loading MCP status…',
    description:
      'Lets AI clients (Copilot, Cursor, Codex, …) read and edit the current project through MCP. Listens on 127.0.0.1 only and requires an access token.',
    enable: 'Enable MCP server',
    copied: 'Copied',
    actionFailed: 'Action failed: {{message}}',
    entry: {
      label: 'AI Design',
      cardDescStopped: 'Connect AI clients',
      cardDescRunning: 'Server running',
      tooltipRunning: 'AI Design server is running. Click to open settings.',
      tooltipStopped: 'AI Design server is not running. Click to open settings.',
    },
    tabs: {
      connect: 'Connection',
      tools: 'Permission & toolsets',
      start: 'Quick start',
      log: 'Usage log',
    },
    connectTab: {
      intro: 'Follow steps 1 → 2 → 3 to connect an AI client to this app.',
      portTitle: 'Server port',
      portDesc: 'AI clients reach this app through this port. You rarely need to change it.',
      tokenTitle: 'Access token',
      tokenDesc: 'Works like a password: an AI client must send it to connect.',
      clientTitle: 'Client configuration',
      clientDesc:
        'Pick the AI client you use, copy the configuration below and add it to that client.',
    },
    toolsTab: {
      intro:
        'Decide what the AI may do: pick a permission level first, then a tool mode, then switch toolsets on or off.',
      permissionTitle: 'Permission level',
      permissionDesc: 'The higher the level, the more tools the AI can use.',
      modeTitle: 'Tool mode',
      modeDesc:
        'A model that sees too many tools picks the wrong one more often. Choose "Simple" for less capable models.',
      toolsetsTitle: 'Toolsets',
      toolsetsDesc:
        'Switch features on or off; the AI cannot see the tools of a switched-off toolset. The tools available at the current permission and tool mode are listed below.',
    },
    logTab: {
      intro: 'Every call an AI client made to this app, to check what it did and where it failed.',
    },
    status: {
      running: 'Running: {{url}}',
      stopped: 'Stopped',
      portInUse:
        'Port {{port}} is already in use. Close the program using it or choose another port.',
      startFailed: 'Failed to start: {{message}}',
    },
    port: {
      label: 'Port',
      hint: '{{min}}–{{max}}. The server restarts after a change.',
    },
    permission: {
      label: 'Permission',
      riskNotice:
        'This level lets the AI change your project. Only connect AI clients you trust, and save or back up the project first when needed.',
      levels: {
        read: 'Read-only',
        build: 'Read + build & simulate',
        edit: 'Read/write (can edit the design)',
      },
      hints: {
        read: 'The AI can only view project info and the widget tree. It cannot change anything.',
        build: 'On top of read-only, the AI can generate code, build and run the simulation.',
        edit: 'On top of that, the AI can change the design, write C code and run it in the simulation. Each change to a screen is a single undo step.',
      },
    },
    toolMode: {
      label: 'Tool mode',
      visibleCount:
        'The AI currently sees {{n}} tools (also limited by the toolset switches below).',
      modes: {
        full: 'Full',
        simple: 'Simple (UI design only)',
      },
      hints: {
        full: 'The AI can use every tool, including build, simulation, custom code and languages.',
        simple:
          'Only the tools for designing the UI (theme, patterns, widget editing, checks and auto-fix); no build, simulation, code or languages. Switch back to "Full" to build or to fix build errors.',
      },
    },
    toolsets: {
      label: 'Toolsets',
      toolCount: '{{n}} tools',
      noneAtPermission: 'No tools at this permission',
      names: {
        project: 'Project info',
        design: 'UI design',
        build: 'Build',
        simulation: 'Simulation',
        code: 'Custom code',
        i18n: 'Languages',
      },
    },
    token: {
      label: 'Access token',
      show: 'Show',
      hide: 'Hide',
      rotate: 'Reset',
      empty: 'Generated automatically the first time the server is enabled.',
      rotateHint:
        'Resetting invalidates the old token immediately; a config written with "Write to VS Code" is updated automatically.',
    },
    client: {
      label: 'Client config',
      vscodeNote:
        'Recommended: "Write to VS Code". User level writes ~/.copilot/mcp-config.json for all workspaces; workspace level writes .mcp.json in the chosen folder (it holds the token in plain text, so the app adds it to .gitignore when it can). Keep only one of the two. Resetting the token or changing the port syncs both automatically. Manual setup: save the snippet as .mcp.json and set the user environment variable KZ54UI_TOKEN.',
      transportLabel: 'Connection',
      httpRisk:
        'While this app is closed, other users of this computer could take its place at this address, and the client would send them the token.',
      stdioNote:
        "The client starts a bridge that ships with this app, and the bridge connects to the running app: open this app and enable the server first. The bridge reads the token on this computer, so the configuration holds no token and needs no change after resetting the token or changing the port. It contains the app's install path, so copy it again after reinstalling to another folder.",
      stdioVscodeNote:
        'Recommended: "Write to VS Code". VS Code starts a bridge that ships with this app, and the bridge connects to the running app: open this app and enable the server first. The configuration holds no token and needs no change after resetting the token or changing the port; write it again after reinstalling to another folder.',
      scopeLabel: 'Write to',
      workspacePlaceholder: 'Workspace root, e.g. D:\\Projects\\MyApp',
      browse: 'Browse…',
      gitignoreAdded: "Added .mcp.json to the folder's .gitignore so the token is not committed.",
      gitignoreMissing:
        'This folder has no .gitignore: .mcp.json contains the token in plain text, do not commit it.',
      duplicate: '{{path}} also has tarnwick, which conflicts with this write. Keep only one.',
      writeCopilot: 'Write to VS Code',
      writeCopilotDone:
        'Written to {{path}}. Restart the tarnwick server in VS Code and start a new chat.',
      writeCopilotFailed: 'Failed to write {{path}}: {{message}}',
      names: {
        vscode: 'VS Code + GitHub Copilot',
        cursor: 'Cursor',
        trae: 'TRAE',
        qoder: 'Qoder',
        codex: 'Codex',
        claudeCode: 'Claude Code',
        generic: 'Other clients',
      },
      transports: {
        stdio: 'stdio (recommended)',
        http: 'HTTP (for clients that only support HTTP)',
      },
      scopes: {
        user: 'User level (all workspaces)',
        workspace: 'Workspace level (chosen folder only)',
      },
      notes: {
        cursor:
          'Save to ~/.cursor/mcp.json (global) or .cursor/mcp.json in the project. The token is read from an environment variable: set the user variable KZ54UI_TOKEN to the access token above (for example run setx KZ54UI_TOKEN "token" in PowerShell), then fully restart Cursor. You can also replace ${env:KZ54UI_TOKEN} with the token itself, but never commit it.',
        trae: 'Paste it in TRAE under Settings → MCP → Add → Add Manually (applies everywhere), or save it as .trae/mcp.json in the project (that project only); for the project file, first turn on "Project-level MCP" under Settings → MCP. Replace <TOKEN> with the access token above and never commit a real token. Needs a TRAE version that supports HTTP MCP servers.',
        qoder:
          'Add the server in Qoder under Settings → MCP, using the JSON option, and paste this. Replace <TOKEN> with the access token above and never commit a real token. Needs a Qoder version that supports HTTP MCP servers; the Qoder command-line tool keeps its configuration in other files, see its documentation.',
        codex:
          'Append it to ~/.codex/config.toml. Codex only accepts the name of the environment variable that holds the token: set the user variable KZ54UI_TOKEN to the access token above (for example run setx KZ54UI_TOKEN "token" in PowerShell), then restart Codex. Needs a Codex version that supports HTTP MCP servers.',
        claudeCode:
          'Replace <TOKEN> with the access token above. Never commit a real token to version control.',
        generic:
          'Only the address and the auth header: fill them in using the format of your client and replace <TOKEN> with the access token above. The client must support HTTP (Streamable HTTP) MCP servers; for clients that only support stdio, switch the connection above to stdio.',
      },
    },
    quickStart: {
      title: 'Quick start',
      intro: 'First time? Follow these four steps:',
      starterTitle: 'Starter prompt',
      copy: 'Copy starter prompt',
      tipPrompt:
        'VS Code Copilot: type / in chat and pick design-screen (design a page) or fix-build-errors (fix build errors).',
      tipRestart:
        'After upgrading the app or changing the port or token, restart the MCP server in your AI client and open a new chat.',
      steps: {
        enable: 'Turn on the service switch above until the status says "Running".',
        connect: 'In "Connection", copy the client configuration and add it to your AI client.',
        permission: 'In "Permission & toolsets", make sure the permission is "Read & write".',
        chat: 'Open a new chat in your AI client, paste the starter prompt below, then describe your task.',
      },
    },
    schema: {
      sectionTitle: 'Tool reference (JSON Schema)',
      sectionDesc:
        'Parameters and permissions of all MCP tools, for scripts or client integration.',
      view: 'View / Download',
      title: 'MCP tool reference',
      loading: 'Loading…',
      copy: 'Copy all',
      saveAs: 'Save as…',
      copied: 'Copied to clipboard',
      saved: 'Saved to {{path}}',
      saveFailed: 'Save failed: {{message}}',
    },
    recent: {
      title: 'Recent calls',
      empty: 'No calls yet.',
      ok: 'OK · {{ms}} ms',
      failed: 'Failed · {{code}}',
    },
    stats: {
      title: 'Call statistics',
      summary: '{{failures}} of the last {{total}} calls failed ({{rate}}%)',
      tool: 'Tool',
      calls: 'Calls',
      failureRate: 'Failed',
      avgMs: 'Avg ms',
      errorCodes: 'Error codes',
    },
    activity: {
      editing: 'AI is designing…',
    },
  },
};
