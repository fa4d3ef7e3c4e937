import { z } from 'zod';

export type JsonSchema = z.core.JSONSchema.BaseSchema;

/** As AI clients read it: each word costs them attention. */
export function toJsonSchema(schema: z.ZodType): JsonSchema {
  const json: JsonSchema = z.toJSONSchema(schema, {
    io: 'input',
    override: (context) => dropIdleWords(context.jsonSchema),
  });
  delete json.$schema;
  return json;
}

/** Integers get the bounds of what a number can hold, and records the rule that keys are texts. */
function dropIdleWords(schema: JsonSchema): void {
  if (schema.minimum === Number.MIN_SAFE_INTEGER) delete schema.minimum;
  if (schema.maximum === Number.MAX_SAFE_INTEGER) delete schema.maximum;
  if (JSON.stringify(schema.propertyNames) === '{"type":"string"}') delete schema.propertyNames;
}
