/*
 * Holds the Chinese texts of the MCP settings: connection, permissions and toolsets, client
 * instructions, quick start and call log. All of them lie under the single key `mcp`, which the
 * Chinese dictionary takes in by a spread, so a lookup such as `mcp.status.running` finds the same
 * path in either language. The import brings in only the type of the English object, under another
 * name because the constant here is also called `mcpTexts`.
 */
import type { mcpTexts as english } from '../en-US/mcp.ts';

/**
 * Word order may differ from English as long as the placeholder names stay: with total = 20,
 * failures = 3 and rate = 15, `stats.summary` gives "最近 20 次调用中有 3 次失败（15%）". Several texts quote
 * other labels of this object, which no type checks: the token and client notes quote
 * `writeCopilot`, and the quick start steps quote the tab names and the running status. Reword
 * them together, or the instructions point to labels that the user can't find. `KZ54UI_TOKEN`,
 * `<TOKEN>`, file names and prompt names are typed or searched for literally, so they stay
 * untranslated.
 */
export const mcpTexts: typeof english = {
  mcp: {
    title: 'AI设计设置',
    loading: '正在获取 MCP 状态…',
    description:
      '允许 AI 客户端（Copilot、Cursor、Codex 等）通过 MCP 读取和编辑当前工程。仅监听 127.0.0.1，并需要访问令牌。',
    enable: '启用 MCP 服务',
    copied: '已复制',
    actionFailed: '操作失败：{{message}}',
    entry: {
      label: 'AI设计',
      cardDescStopped: '连接 AI 客户端',
      cardDescRunning: '服务运行中',
      tooltipRunning: 'AI设计服务正在运行，点击打开设置。',
      tooltipStopped: 'AI设计服务未运行，点击打开设置。',
    },
    tabs: {
      connect: '连接',
      tools: '权限与工具集',
      start: '快速开始',
      log: '使用记录',
    },
    connectTab: {
      intro: '按步骤 1 → 2 → 3 将 AI 客户端连接到本应用。',
      portTitle: '服务端口',
      portDesc: 'AI 客户端通过该端口访问本应用，一般无需修改。',
      tokenTitle: '访问令牌',
      tokenDesc: '作用类似密码：AI 客户端必须携带它才能连接。',
      clientTitle: '客户端配置',
      clientDesc: '选择所用的 AI 客户端，复制下方配置并添加到该客户端。',
    },
    toolsTab: {
      intro: '设置 AI 可以执行的操作：先选择权限级别，再选择工具模式，最后开关各工具集。',
      permissionTitle: '权限级别',
      permissionDesc: '级别越高，AI 可用的工具越多。',
      modeTitle: '工具模式',
      modeDesc: '工具过多时模型更容易选错。能力较弱的模型建议选择“精简”。',
      toolsetsTitle: '工具集',
      toolsetsDesc:
        '开关各项功能；工具集关闭后，AI 无法看到其中的工具。下方列出当前权限和工具模式下可用的工具。',
    },
    logTab: {
      intro: 'AI 客户端对本应用的每次调用，可用于查看执行了哪些操作、在何处失败。',
    },
    status: {
      running: '运行中：{{url}}',
      stopped: '已停止',
      portInUse: '端口 {{port}} 已被占用。请关闭占用该端口的程序，或更换端口。',
      startFailed: '启动失败：{{message}}',
    },
    port: {
      label: '端口',
      hint: '{{min}}–{{max}}，修改后服务会重新启动。',
    },
    permission: {
      label: '权限',
      riskNotice: '该级别允许 AI 修改工程。请只连接可信的 AI 客户端，必要时先保存或备份工程。',
      levels: {
        read: '只读',
        build: '只读 + 编译与仿真',
        edit: '读写（可编辑设计）',
      },
      hints: {
        read: 'AI 只能查看工程信息和控件树，不能进行任何修改。',
        build: '在只读的基础上，AI 可以生成代码、编译并运行仿真。',
        edit: '在此基础上，AI 可以修改设计，编写 C 代码并在仿真中运行。对屏幕的每次修改可一步撤销。',
      },
    },
    toolMode: {
      label: '工具模式',
      visibleCount: 'AI 当前可见 {{n}} 个工具（同时受下方工具集开关限制）。',
      modes: {
        full: '完整',
        simple: '精简（仅界面设计）',
      },
      hints: {
        full: 'AI 可以使用全部工具，包括编译、仿真、自定义代码和多语言。',
        simple:
          '只提供界面设计工具（主题、版式、控件编辑、检查与自动修复），不含编译、仿真、代码和多语言。需要编译或修复编译错误时请切换回“完整”。',
      },
    },
    toolsets: {
      label: '工具集',
      toolCount: '{{n}} 个工具',
      noneAtPermission: '当前权限下没有可用工具',
      names: {
        project: '工程信息',
        design: '界面设计',
        build: '编译',
        simulation: '仿真',
        code: '自定义代码',
        i18n: '多语言',
      },
    },
    token: {
      label: '访问令牌',
      show: '显示',
      hide: '隐藏',
      rotate: '重置',
      empty: '首次启用服务时自动生成。',
      rotateHint: '重置后旧令牌立即失效；通过“写入 VS Code”写入的配置会自动更新。',
    },
    client: {
      label: '客户端配置',
      vscodeNote:
        '推荐使用“写入 VS Code”。用户级写入 ~/.copilot/mcp-config.json，对所有工作区生效；工作区级将 .mcp.json 写入所选文件夹（其中含明文令牌，应用会尽可能将其加入 .gitignore）。两者只保留一个。重置令牌或更改端口时，两者都会自动同步。手动配置：将代码片段保存为 .mcp.json，并设置用户环境变量 KZ54UI_TOKEN。',
      transportLabel: '连接方式',
      httpRisk: '本应用关闭期间，这台计算机上的其他用户可能冒用此地址，客户端就会把令牌发给他们。',
      stdioNote:
        '客户端会启动随本应用提供的桥接程序，由它连接到正在运行的应用：请先打开本应用并启用服务。桥接程序在本机读取令牌，因此配置中不含令牌，重置令牌或更改端口后也无需修改。配置中包含应用的安装路径，重新安装到其他文件夹后请重新复制。',
      stdioVscodeNote:
        '推荐使用“写入 VS Code”。VS Code 会启动随本应用提供的桥接程序，由它连接到正在运行的应用：请先打开本应用并启用服务。配置中不含令牌，重置令牌或更改端口后无需修改；重新安装到其他文件夹后请重新写入。',
      scopeLabel: '写入位置',
      workspacePlaceholder: '工作区根目录，例如 D:\\Projects\\MyApp',
      browse: '浏览…',
      gitignoreAdded: '已将 .mcp.json 加入该文件夹的 .gitignore，避免提交令牌。',
      gitignoreMissing: '该文件夹没有 .gitignore：.mcp.json 含有明文令牌，请勿提交。',
      duplicate: '{{path}} 中也有 tarnwick，与本次写入冲突，请只保留一个。',
      writeCopilot: '写入 VS Code',
      writeCopilotDone: '已写入 {{path}}。请在 VS Code 中重启 tarnwick 服务并新建对话。',
      writeCopilotFailed: '写入 {{path}} 失败：{{message}}',
      names: {
        vscode: 'VS Code + GitHub Copilot',
        cursor: 'Cursor',
        trae: 'TRAE',
        qoder: 'Qoder',
        codex: 'Codex',
        claudeCode: 'Claude Code',
        generic: '其他客户端',
      },
      transports: {
        stdio: 'stdio（推荐）',
        http: 'HTTP（适用于仅支持 HTTP 的客户端）',
      },
      scopes: {
        user: '用户级（所有工作区）',
        workspace: '工作区级（仅所选文件夹）',
      },
      notes: {
        cursor:
          '保存到 ~/.cursor/mcp.json（全局）或工程中的 .cursor/mcp.json。令牌从环境变量读取：请将用户变量 KZ54UI_TOKEN 设为上方的访问令牌（例如在 PowerShell 中运行 setx KZ54UI_TOKEN "令牌"），然后完全重启 Cursor。也可以直接用令牌替换 ${env:KZ54UI_TOKEN}，但切勿提交到版本库。',
        trae: '在 TRAE 的“设置 → MCP → 添加 → 手动添加”中粘贴（全局生效），或保存为工程中的 .trae/mcp.json（仅对该工程生效）；使用工程文件时，请先在“设置 → MCP”中开启“项目级 MCP”。请将 <TOKEN> 替换为上方的访问令牌，切勿提交真实令牌。需要支持 HTTP MCP 服务的 TRAE 版本。',
        qoder:
          '在 Qoder 的“设置 → MCP”中以 JSON 方式添加服务并粘贴。请将 <TOKEN> 替换为上方的访问令牌，切勿提交真实令牌。需要支持 HTTP MCP 服务的 Qoder 版本；Qoder 命令行工具使用其他配置文件，请参阅其文档。',
        codex:
          '追加到 ~/.codex/config.toml。Codex 只接受保存令牌的环境变量名：请将用户变量 KZ54UI_TOKEN 设为上方的访问令牌（例如在 PowerShell 中运行 setx KZ54UI_TOKEN "令牌"），然后重启 Codex。需要支持 HTTP MCP 服务的 Codex 版本。',
        claudeCode: '请将 <TOKEN> 替换为上方的访问令牌，切勿将真实令牌提交到版本库。',
        generic:
          '此处仅提供地址和认证头：请按所用客户端的格式填写，并将 <TOKEN> 替换为上方的访问令牌。客户端必须支持 HTTP（Streamable HTTP）MCP 服务；仅支持 stdio 的客户端请将上方连接方式切换为 stdio。',
      },
    },
    quickStart: {
      title: '快速开始',
      intro: '首次使用？请按以下四步操作：',
      starterTitle: '起始提示词',
      copy: '复制起始提示词',
      tipPrompt:
        'VS Code Copilot：在对话中输入 /，选择 design-screen（设计页面）或 fix-build-errors（修复编译错误）。',
      tipRestart: '升级应用、更改端口或令牌后，请在 AI 客户端中重启 MCP 服务并新建对话。',
      steps: {
        enable: '打开上方的服务开关，直到状态显示“运行中”。',
        connect: '在“连接”中复制客户端配置，并添加到 AI 客户端。',
        permission: '在“权限与工具集”中，确认权限为“读写”。',
        chat: '在 AI 客户端中新建对话，粘贴下方的起始提示词，然后描述任务。',
      },
    },
    schema: {
      sectionTitle: '工具参考（JSON Schema）',
      sectionDesc: '全部 MCP 工具的参数和权限，可用于脚本或客户端集成。',
      view: '查看 / 下载',
      title: 'MCP 工具参考',
      loading: '正在加载…',
      copy: '全部复制',
      saveAs: '另存为…',
      copied: '已复制到剪贴板',
      saved: '已保存到 {{path}}',
      saveFailed: '保存失败：{{message}}',
    },
    recent: {
      title: '最近调用',
      empty: '暂无调用记录。',
      ok: '成功 · {{ms}} ms',
      failed: '失败 · {{code}}',
    },
    stats: {
      title: '调用统计',
      summary: '最近 {{total}} 次调用中有 {{failures}} 次失败（{{rate}}%）',
      tool: '工具',
      calls: '调用次数',
      failureRate: '失败率',
      avgMs: '平均耗时 (ms)',
      errorCodes: '错误代码',
    },
    activity: {
      editing: 'AI 正在设计…',
    },
  },
};
