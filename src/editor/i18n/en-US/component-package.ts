export const componentPackageTexts = {
  package: {
    import: 'Import component package',
    export: 'Export component package',
    exportOne: 'Export as package',
    exportTitle: 'Export component package',
    exportHint: 'Select components to export; each becomes one .kzcomp file',
    exportMultiHint:
      '{{count}} components selected: choose a folder on export, one file each; name clashes get _1',
    exportSingleHint: 'After clicking Export, choose where to save and the file name',
    exportedDirectory: 'Export folder',
    exportFailedWarning: '{{name}} failed to export: {{error}}',
    exportEmpty: 'There are no components to export yet',
    exportSelectAll: 'Select all',
    exportSelected: '{{count}} / {{total}} selected',
    exportConfirm: 'Export…',
    exportSuccessTitle: 'Export Successful',
    exportSuccessMessage: '{{count}} component(s) exported successfully.',
    exportedFilePath: 'File path',
    openExportFolder: 'Open containing folder',
    exportMissingImagesWarning:
      '{{count}} referenced image(s) have no file in the project and were not included in the package: {{paths}}',
    exportMissingFontsWarning:
      '{{count}} referenced font(s) have no file in the project and were not included in the package: {{paths}}',
    exportFontsInfo:
      '{{count}} font(s) will be bundled: {{paths}} (confirm redistribution is allowed)',
    exportSystemFontsWarning:
      "System fonts usually can't be redistributed; confirm the license: {{paths}}",
    exporting: 'Exporting…',
    importTitle: 'Import component package',
    importTitleProgress: 'Import component package ({{current}} / {{total}})',
    skipPackage: 'Skip this package',
    cancelRest: 'Cancel all',
    importRestDefault: 'Import this, defaults for the rest',
    importRestDefaultHint:
      'After importing this package, the remaining packages are imported with default choices without a review step: same-name components and same-name images or fonts with different content are renamed automatically, nothing existing is overwritten; packages with problems are skipped',
    importFileFailed: '{{file}}: {{error}}',
    importBatchDone: 'Component package import finished: {{ok}} succeeded, {{failed}} failed',
    importing: 'Importing…',
    importConfirm: 'Import',
    importNothing: 'Nothing to import',
    inspectFailed: 'Cannot read the component package: {{error}}',
    importTroubles: 'Not everything was imported as it is:',
    importFailed: 'Failed to import the component package: {{error}}',
    noProjectDir: 'Save the project first before importing or exporting components',
    packageChanged:
      'The package file was modified or replaced after it was checked. Import canceled; please import it again',
    source: 'From project {{project}} · LVGL {{version}} · exported {{date}}',
    blockingTitle: 'This package cannot be imported',
    sectionComponents: 'Components',
    sectionImages: 'Images',
    sectionFonts: 'Fonts & typography',
    sectionI18n: 'Translations',
    sectionNotes: 'Notes',
    nameLabel: 'Name',
    size: '{{w}}×{{h}}',
    nameConflict: 'A component with this name already exists',
    nameAdjusted: 'The name contains invalid characters and will be saved as {{name}}',
    overwriteHint:
      'After overwriting, existing instances are kept and follow the new content; their edits on children whose type and variable name are unchanged are preserved. This cannot be undone',
    overwriteDropsOverrides:
      'After overwriting, existing instances are kept, but {{count}} instance edit(s) on children that no longer match (type or variable name changed, or removed) will be cleared. This cannot be undone',
    noImages: 'No images are used',
    noFontsOrTypographies: 'No custom fonts or named typographies are used',
    i18nDisabled: 'The project has multi-language disabled; texts keep their original wording',
    i18nNone: 'No translation entries are used',
    action: {
      import: 'Add',
      rename: 'Rename and add',
      overwrite: 'Overwrite same-name component',
      skip: 'Do not import',
    },
    blocked: {
      'unsupported-widget': 'Not supported by the target LVGL version: {{types}}',
      'forbidden-widget': 'Contains widgets that cannot be placed in a component: {{types}}',
    },
    image: {
      add: 'Add',
      reuse: 'Identical image already exists, reused',
      reuseExisting:
        "The package has no file for this image; the project's existing image with the same path is reused",
      rename: 'Same name but different content, renamed to {{path}}',
      skip: 'Skipped, references are cleared',
      notInPackage: 'The package has no file for this image; references will be cleared',
      skipToggle: 'Skip',
      referenceNameCleared:
        'The reference name {{name}} is already used in this project and was cleared',
    },
    font: {
      missing:
        'The project has no font {{path}} and the package does not include it ({{count}} uses)',
      ok: 'Font {{path}} already exists',
      add: 'Add font {{path}}',
      reuse: 'Identical font {{path}} already exists, reused',
      rename: 'Font {{path}} has the same name but different content, renamed to {{target}}',
      keep: 'Keep the references (import the font yourself later)',
    },
    typography: {
      add: 'Add typography {{id}}',
      keep: "Use the project's existing typography {{id}}",
      differs: "(differs from the package; the project's is kept)",
      missing: 'Typography {{id}} is not defined in the package; falls back to the default font',
      defaultModified:
        "The Default typography was modified in the source project and differs from this project's",
      defaultAsNew: 'Import as a new typography',
      defaultKeepTarget: "Use this project's Default",
    },
    i18n: {
      new: 'Add entry {{key}}',
      exists: "Entry {{key}} already exists; the project's translation is kept by default",
      unavailable: 'Entry {{key}} has no translation in the package; references will be cleared',
      overwrite: "Overwrite with the package's translation",
    },
    issue: {
      'cross-version':
        'The package comes from LVGL {{from}} but this project uses {{to}}; check the appearance after importing',
      'custom-function':
        'Events in the components call custom functions: {{functions}}. Provide functions with the same names in this project',
      'custom-code':
        'The components contain {{count}} custom-code action(s); review them after importing',
      'size-exceeds-display':
        "Component {{name}} ({{w}}×{{h}}) is larger than this project's screen",
      'missing-font': 'The project lacks font {{path}} ({{count}} uses)',
      'i18n-disabled':
        'Multi-language is disabled in this project; {{count}} entry reference(s) keep their original text',
      'i18n-key-unavailable':
        'Some entries have no translation in the package; references will be cleared: {{keys}}',
      'dropped-language':
        'These package languages do not exist in this project; their translations are dropped: {{languages}}',
      'typography-differs':
        "Typography {{id}} already exists with a different definition; the project's is kept",
      'typography-missing':
        'Typography {{id}} is not defined in the package; fonts using it fall back to the default',
      'dropped-screen-jump':
        '{{count}} action(s) jumping to source-project screens were removed on export',
      'missing-target':
        '{{count}} action(s) aim at widgets of the source project and do nothing until you choose other targets',
      'switch-language-dropped':
        '{{count}} switch-language action(s) were removed because the language does not exist in this project',
      'font-storage-reset':
        '{{count}} vector font storage setting(s) (file system / virtual address) belong to the source project and were reset to built into firmware; set them again in this project if needed',
    },
    validation: {
      'unsupported-format-version':
        'The package format is newer than this software supports. Upgrade the software before importing',
      'no-components': 'The package contains no components',
      'manifest-mismatch':
        'The package contents do not match its manifest; the file may be damaged',
      'duplicate-component-id': 'The package has duplicate component ids',
      'duplicate-component-name': 'The package has components with the same name',
      'invalid-component-name': 'The package has an invalid component name',
      'forbidden-widget':
        'A component in the package contains widgets that cannot be placed in a component',
      'image-hash-mismatch':
        'An image does not match the manifest checksum; the file may be damaged or modified',
      'font-hash-mismatch':
        'A font file does not match the manifest checksum; the file may be damaged or modified',
    },
  },
};
