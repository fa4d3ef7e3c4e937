/*
 * Holds the question texts by kind of screen and language, and picks the set for one design_start
 * call. The request decides the language, the kind decides the base set, and questions sent by the
 * client may replace the content part of it. The picked set goes through DesignSession to
 * design-questions.ts, which renders it for the chat or as a form. The texts are more than labels:
 * what the user picks in a form comes back as the same strings, so a changed wording also changes
 * what the assistant is told.
 */
import type { ScreenKind } from '../../design-kit/directions/kinds.ts';
import type { DesignStartArgs } from './design-session.ts';

// What the user is asked before a screen is designed: two questions about its content, and which
// interactions it needs. Each kind of screen asks its own.

export type QuestionLanguage = 'zh' | 'en';

interface ContentQuestion {
  readonly question: string;
  /**
   * Shown with letters in the chat and used as the enum values in the form, where the chosen text
   * itself becomes the answer. An entry such as 'You decide' has no special handling; it is passed
   * on like the others.
   */
  readonly options: readonly string[];
}

interface Questions {
  readonly content: readonly ContentQuestion[];
  /**
   * Offered together as one question with several picks in the chat, and as one checkbox for each
   * entry in the form. The picked texts are later joined with '; ' into the next step for the
   * assistant, so they should read well as short statements without a full stop.
   */
  readonly interactions: readonly string[];
}

export interface QuestionSet extends Questions {
  /**
   * Kept with the questions because the fixed texts around them, such as the opening and the style
   * names, are looked up by it later.
   */
  readonly lang: QuestionLanguage;
}

/**
 * One character from U+3400 to U+9FFF is enough for a match. Japanese kana and Korean Hangul lie
 * outside this range, so a request written only in those counts as English. The pattern has no g
 * flag, so test() keeps no position between calls and the shared constant can be used again and
 * again.
 */
const han = /[\u3400-\u9fff]/;

/** In the language of the request. The client may bring better questions about the content. */
export function pickQuestionSet({ request, kind, questions }: DesignStartArgs): QuestionSet {
  // 'a clock' gives en, while 'a clock 时钟' gives zh, however much English stands around it.
  const lang = han.test(request) ? 'zh' : 'en';
  // Without a kind the general set is used, so a caller need not know the kind of screen to get
  // questions.
  const base = (kind ? designQuestionSets[kind] : defaultQuestionSet)[lang];
  // A missing or empty list keeps the base questions. Otherwise the client's list replaces them as
  // a whole and isn't filled up: one question gives one, three give the first two. They are taken
  // as they come, without a check that their language is the one picked above.
  const content = questions?.length ? questions.slice(0, 2) : base.content;
  // The content has to follow the spread of base, or the base questions would overwrite the ones
  // from the client. The interactions come from base in either case.
  return { lang, ...base, content };
}

type InBothLanguages = Readonly<Record<QuestionLanguage, Questions>>;

/**
 * Shared by the general set and the player, so a change shows in both. The clock asks about the
 * mood with options of its own and isn't affected.
 */
const moodEn: ContentQuestion = {
  question: 'What mood should it have?',
  options: ['Dark and calm', 'Bright and fresh', 'Colourful', 'You decide'],
};
/**
 * The counterpart of moodEn: the same number of options in the same order, so that a letter means
 * the same in both languages.
 */
const moodZh: ContentQuestion = {
  question: '想要什么氛围？',
  options: ['深色沉稳', '明亮清新', '色彩丰富', '你来决定'],
};

/**
 * Used when the call names no kind. The test of equal shapes runs over the screen kinds and
 * doesn't reach this set, so after an edit compare its two languages by hand.
 */
const defaultQuestionSet: InBothLanguages = {
  en: {
    content: [
      {
        question: 'What matters most on this screen?',
        options: ['One big value or state', 'A group of buttons', 'A list', 'You decide'],
      },
      moodEn,
    ],
    interactions: [
      'Buttons open other screens',
      'Buttons change a value or a text',
      'Switches and sliders act directly',
      'Back to the previous screen',
    ],
  },
  zh: {
    content: [
      {
        question: '这个界面最重要的是什么？',
        options: ['一个大的数值或状态', '一组按钮', '一个列表', '你来决定'],
      },
      moodZh,
    ],
    interactions: [
      '按钮打开其他界面',
      '按钮改变数值或文字',
      '开关和滑块直接生效',
      '返回上一个界面',
    ],
  },
};

/**
 * The Record type makes the compiler ask for an entry for every ScreenKind, in both languages, so
 * a new kind can't go without questions. What the types don't hold is the shape: the test expects
 * two content questions with four options each and four interactions, the same in en and zh. It
 * compares counts only, so the order has to be kept by hand; for a pin, 'A quantity' and '数量' both
 * stand third and both answer to C. Add or move an entry in both languages at once.
 */
export const designQuestionSets: Readonly<Record<ScreenKind, InBothLanguages>> = {
  player: {
    en: {
      content: [
        {
          question: 'What should the screen show most?',
          options: ['The cover or record', 'The lyrics', 'The playlist', 'Only title and progress'],
        },
        moodEn,
      ],
      interactions: [
        'Play toggles play and pause',
        'Previous and next track',
        'Dragging progress or volume',
        'A list button opens a playlist screen',
      ],
    },
    zh: {
      content: [
        {
          question: '界面上最突出的是什么？',
          options: ['封面或唱片', '歌词', '播放列表', '只要歌名和进度'],
        },
        moodZh,
      ],
      interactions: [
        '播放键切换播放和暂停',
        '上一首和下一首',
        '拖动进度或音量',
        '列表按钮打开播放列表界面',
      ],
    },
  },
  instrument: {
    en: {
      content: [
        {
          question: 'Which reading matters most?',
          options: ['Speed', 'RPM', 'Pressure or temperature', 'Power or energy'],
        },
        {
          question: 'What else should it show?',
          options: [
            'Two or three side readings',
            'The alarm state',
            'A trend or scale',
            'Only one big dial',
          ],
        },
      ],
      interactions: [
        'Tapping a reading opens a detail screen',
        'An alarm bar changes colour above a limit',
        'Switching the unit or mode',
        'Back to the home screen',
      ],
    },
    zh: {
      content: [
        {
          question: '最重要的读数是什么？',
          options: ['速度', '转速', '压力或温度', '功率或电量'],
        },
        {
          question: '还要显示什么？',
          options: ['两三个次要读数', '报警状态', '趋势或刻度', '只要一个大表盘'],
        },
      ],
      interactions: [
        '点击读数打开详情界面',
        '超过限值时报警条变色',
        '切换单位或模式',
        '返回主界面',
      ],
    },
  },
  control: {
    en: {
      content: [
        {
          question: 'Which values are set here?',
          options: ['Temperature', 'Time', 'Mode or level', 'Speed or flow'],
        },
        {
          question: 'What should it show while running?',
          options: ['The time left', 'The current state', 'The progress', 'You decide'],
        },
      ],
      interactions: [
        'Plus and minus change the value',
        'Start and stop toggle the state',
        'The selected mode is highlighted',
        'A settings button opens the settings',
      ],
    },
    zh: {
      content: [
        {
          question: '在这里设置哪些数值？',
          options: ['温度', '时间', '模式或档位', '速度或流量'],
        },
        {
          question: '运行时显示什么？',
          options: ['剩余时间', '当前状态', '进度', '你来决定'],
        },
      ],
      interactions: [
        '加号和减号改变数值',
        '启动和停止切换状态',
        '选中的模式高亮显示',
        '设置按钮打开设置界面',
      ],
    },
  },
  settings: {
    en: {
      content: [
        {
          question: 'Which settings does it hold?',
          options: ['Display or brightness', 'Network or Wi-Fi', 'Sound', 'System or about'],
        },
        {
          question: 'Which form should it have?',
          options: ['A list', 'An icon grid', 'A grouped list', 'You decide'],
        },
      ],
      interactions: [
        'Each entry opens its screen',
        'Switches toggle in place',
        'A slider for brightness or volume',
        'Back to the previous screen',
      ],
    },
    zh: {
      content: [
        {
          question: '包含哪些设置？',
          options: ['显示或亮度', '网络或 Wi-Fi', '声音', '系统或关于'],
        },
        {
          question: '用什么形式？',
          options: ['列表', '图标网格', '分组列表', '你来决定'],
        },
      ],
      interactions: [
        '每一项打开对应的界面',
        '开关直接切换',
        '用滑块调节亮度或音量',
        '返回上一个界面',
      ],
    },
  },
  dashboard: {
    en: {
      content: [
        {
          question: 'Which data should it show?',
          options: ['Temperature or humidity', 'Battery or power', 'The device state', 'Alarms'],
        },
        {
          question: 'Which navigation should it have?',
          options: ['A bottom bar', 'Tabs at the top', 'None', 'You decide'],
        },
      ],
      interactions: [
        'Tapping a card opens its details',
        'The navigation switches screens',
        'A banner shows when there is an alarm',
        'A refresh button',
      ],
    },
    zh: {
      content: [
        {
          question: '显示哪些数据？',
          options: ['温度或湿度', '电池或功率', '设备状态', '报警'],
        },
        {
          question: '用什么导航？',
          options: ['底部导航栏', '顶部标签', '不需要', '你来决定'],
        },
      ],
      interactions: ['点击卡片打开详情', '导航切换界面', '报警时显示横幅', '刷新按钮'],
    },
  },
  clock: {
    en: {
      content: [
        {
          question: 'What should it show besides the time?',
          options: ['The date', 'The weather', 'Temperature or humidity', 'The alarm'],
        },
        {
          question: 'What mood should it have?',
          options: ['Minimal and quiet', 'Rich in information', 'Warm and homely', 'You decide'],
        },
      ],
      interactions: [
        'Scene buttons switch scenes',
        'The alarm opens an alarm screen',
        'A tap wakes it or goes home',
        'A settings entry',
      ],
    },
    zh: {
      content: [
        {
          question: '除了时间还显示什么？',
          options: ['日期', '天气', '温度或湿度', '闹钟'],
        },
        {
          question: '想要什么氛围？',
          options: ['极简安静', '信息丰富', '温馨居家', '你来决定'],
        },
      ],
      interactions: [
        '场景按钮切换场景',
        '点击闹钟打开闹钟界面',
        '点击唤醒或回到主界面',
        '设置入口',
      ],
    },
  },
  pin: {
    en: {
      content: [
        {
          question: 'What is entered here?',
          options: ['A passcode', 'A set value', 'A quantity', 'A code'],
        },
        { question: 'How many digits?', options: ['4', '6', 'Any number', 'You decide'] },
      ],
      interactions: [
        'OK goes to the home screen',
        'Cancel goes back',
        'A hint appears after a wrong entry',
        'A backspace key',
      ],
    },
    zh: {
      content: [
        {
          question: '在这里输入什么？',
          options: ['密码', '设定值', '数量', '编码'],
        },
        { question: '几位数字？', options: ['4 位', '6 位', '不限', '你来决定'] },
      ],
      interactions: ['确定后进入主界面', '取消返回', '输错时显示提示', '退格键'],
    },
  },
};
