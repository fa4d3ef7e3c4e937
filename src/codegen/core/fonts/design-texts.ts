import { listCodegenScreens } from '../../../model/components/component-documents.ts';
import { oncePerProject } from '../../../model/project/once-per-project.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { resolveWidgetTexts } from '../../../model/texts/bound-texts.ts';
import type { I18nTable } from '../../../model/texts/i18n-table.ts';
import { hasArabicKeys } from '../../../model/texts/joined-letters.ts';
import { readI18n } from '../../../model/texts/languages.ts';
import { textSetterTable } from '../../../model/texts/text-setters.ts';
import { findI18nEntry } from '../../../model/texts/translations.ts';
import { listFieldTexts, textListFields } from '../../../model/texts/widget-texts.ts';
import { exceedsBuiltinFont } from '../../../model/typographies/builtin-font.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import { collectActionTexts } from '../events/action-texts.ts';
import { writesInto } from '../events/keyboard-bindings.ts';
import { designWidgets } from '../project/design-contents.ts';
import { typesPinyin } from '../widgets/lv_keyboard.ts';

/** All that a widget may ever show: in each language, and when an event changes its text. */
export type TextsOfWidget = (widget: WidgetNode) => readonly string[];

export function textsOfWidgets(project: ProjectDocument): TextsOfWidget {
  const i18n = readI18n(project);
  const actionTexts = collectActionTexts(project);
  const arabicIds = arabicWidgetIds(project);
  const pinyinIds = pinyinWidgetIds(project);
  return (widget) => [
    ...collectWidgetTexts(widget, i18n),
    ...(actionTexts.get(widget.id) ?? []),
    ...(arabicIds.has(widget.id) ? [arabicCharacters] : []),
    ...(pinyinIds.has(widget.id) ? [pinyinCharacters] : []),
  ];
}

/** Every text property counts, shown or not. */
function collectWidgetTexts(widget: WidgetNode, i18n: I18nTable): readonly string[] {
  const { properties, canvasShapes = [], textKeys = {}, listTextKeys = {} } = widget;
  const keys = [...Object.values(textKeys), ...Object.values(listTextKeys).flat()];
  return [
    ...Object.values(properties).filter((value) => typeof value === 'string'),
    ...(properties.password_mode === 'ON' ? [passwordBullet] : []),
    ...textListFields.flatMap((field) => listFieldTexts(widget, field)),
    ...canvasShapes.flatMap((shape) => (shape.type === 'TEXT' ? (shape.text ?? []) : [])),
    ...keys.flatMap((key) => Object.values(findI18nEntry(i18n, key)?.values ?? {})),
  ];
}

/** The keyboards that offer Chinese characters, and the text areas that get them. */
const pinyinWidgetIds = oncePerProject((project) => typingWidgetIds(project, typesPinyin));

/** Those that offer Arabic letters. */
const arabicWidgetIds = oncePerProject((project) =>
  typingWidgetIds(project, ({ type }) => type === 'lv_keyboard' && hasArabicKeys(project)),
);

function typingWidgetIds(
  project: ProjectDocument,
  isKeyboard: (widget: WidgetNode) => boolean,
): ReadonlySet<string> {
  return new Set(
    listCodegenScreens(project).flatMap(({ widgets }) => {
      const all = [...walkWidgets(widgets)];
      const keyboards = all.filter(isKeyboard);
      const textAreas = all.filter((widget) =>
        keyboards.some((keyboard) => writesInto(keyboard, widget)),
      );
      return [...keyboards, ...textAreas].map(({ id }) => id);
    }),
  );
}

/** What LVGL shows in place of each letter of a password. */
const passwordBullet = '•';

/** The languages of a design. One without a name when there are none. */
export function languageCodes(project: ProjectDocument): readonly string[] {
  const { languages } = readI18n(project);
  return languages.length > 0 ? languages.map(({ code }) => code) : [''];
}

/** What a widget draws as text in some languages, when nothing has changed it yet. */
export function drawnTexts(
  widget: WidgetNode,
  i18n: I18nTable,
  languages: readonly string[],
): readonly string[] {
  const { type, canvasShapes = [] } = widget;
  // The text of an arc can't be translated, but is drawn.
  const properties = type === 'lv_arclabel' ? ['text'] : Object.keys(textSetterTable[type] ?? {});
  return [
    ...languages.flatMap((code) => {
      const shown = resolveWidgetTexts(widget, i18n, code);
      return [
        ...properties.map((property) => shown.properties[property]),
        ...textListFields.flatMap((field) => listFieldTexts(shown, field)),
      ];
    }),
    ...canvasShapes.map((shape) => shape.type === 'TEXT' && shape.text),
  ].filter((text) => typeof text === 'string');
}

/** The widgets with characters that LVGL's own font lacks, by their ids. */
export function cjkWidgetIds(project: ProjectDocument): ReadonlySet<string> {
  const textsOf = textsOfWidgets(project);
  const widgets = designWidgets(project).filter((widget) =>
    textsOf(widget).some(exceedsBuiltinFont),
  );
  return new Set(widgets.map(({ id }) => id));
}

/** On the keys of LVGL, and on the one that leads to them. */
export const arabicCharacters = 'ضصثقفغعهخحجشسيبلاتنمكطذءؤرىةوزظدأ';

/** All that LVGL's Pinyin input method can write, in the order of Unicode. */
const pinyinCharacters = [
  '一七万丈三上下不专且世両並中主久之乎乏乗九也了予争事二五些亡交亦京人什今介仍仕他付代令以仮件',
  '任份企伊休会伝伸似但位低住体何余作你使來例供依価便係保信修個們候借値值做停健側備傳僅働像僕價',
  '億優元兄充先光克免兒党入內全兩八公六共其具内円再写冬冷凍凝処出分切刊列初判別利到制券刻則削前',
  '剛割創劃力功加助努勉動務勝勤勵包化北医區十千午半卒協南単危即卻厚原厳去参參又及友反取受口古句',
  '另只叫可台史右号司吃各合同名向否吧呀告呢周味呼命和咲品員哪商啊問啦善喉喜喝單営嗎嗯嘛嚴四回因',
  '困図国國圍園團土在地均坊坐型域執基報場塊塩境増增壊壓士声売変夏夕外多夜夠大天太夫央失奇契套女',
  '她好如妳妹妻姉始姐委娘婚婦媒媽嫌嬉子字存季学孩孫學它宅宇守安完官宙定实実客室害家容宿寄密富寒',
  '寝察實寫寺対射將專對導小少尚尤就尺局居届屋展履屬山島嵌川州工左差己已市布希師席帯帰帳帶幅平年',
  '幸幾広底店府度座庫庭康廠建式引弟弱張強当形影役彼往待很律後徒従得從御復心必忘忙快念怎怕思急性',
  '息您悪悲情想愈意愛感態慣慧慮應懸成我或戦戰戻房所手才打払找技把投押担拉招拡括拭拿持指挙捕捨授',
  '排掛採探接控推描提換揮揺携擁擇擔據支改放政故效敗教敢数整文料断新斷方於施旁旅族既日早时昇明易',
  '昔星映春昨是昼時晩普景晴智暇暑暖暗曇曜曲更書曾替最會月有朋服望朝期木未末本札机材村束条来杯東',
  '析林果某查柱柿校株根格桃案條械森検楚業極楽概構様樂標模樣横樹橋機次欲歌歐歡止正此步歩歯歲歳歷',
  '死殊残段母毎每比毛氏民气気水氷永求汚池決沈沒油治況泊法波泣注泳洋洗洲活派流浅浴海消涼深混清渇',
  '済渉減渡温港湖源準溝滿漢漸濃濟灣火災点為無然煙熱營爭父爸片牛牠物特犬犯状狀独狭猫猿獲玩現球理',
  '環甘甚生產産用田由申电男町画界留番畫異當疲病痛発發白百的皆皿盗目直相看真眠眾着知短石砂研破確',
  '示礼社祖祝神祭禁秀私秋种科秘移程種積究空窓立站童笑符第筆等答策算管節範簡米精糖系紀約紙素細紹',
  '終組経結絡給統絵經続維網緑緒線締緩練總績織繰繼續统缺置美義習老考者而耳聞聯聲職聽肉肩肯育背胸',
  '能脱腕腦腰膝臉自至臺與興舉航般船良色花若苦英茶荷菓菜落葉著蔵薄薬藝蘇處行術表被裏補裡製複西要',
  '見規視覚親覺觀角解触言計訊討訓記訪設許訳訴評試話該詳誌認誕誘語說説読誰課調談請論諸謂講謝識議',
  '護變讓计豐象負財貧販責買貸費貿賃資質賽赤走起超越趣足跟路身車軟転軽較載輕輪輸辛辞辦農辺込迎近',
  '返迫追退送逃透逐這通速造連週進遅遊運過道達違遠適選避還邊那邪部郵都配酒酔酸醫重野量金針鉄鉛銀',
  '錢錯録長閉開間関關附降限院陸陽階際障隣隨隻集雑雖雙離難雨雪雲電需震青静非面革靴音響頃項須頗領',
  '頭頼題顔願類顯風飛食飯飲館首香駄騒験驗體高髪魚鳥麗麼黄黒點黨鼓鼻',
].join('');
