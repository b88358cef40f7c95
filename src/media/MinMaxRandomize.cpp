/*
 * Draws a number between two limits from the random source of the current client, and describes
 * both as fields.
 */
#include "media/MinMaxRandomize.h"

#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace Morvik {

float MinMaxRandomize::Random() const { return engine::Client::Current().random.Float(min, max); }

void MinMaxRandomize::Describe(engine::Type& type) {
  type.Field("min", &MinMaxRandomize::min);
  type.Field("max", &MinMaxRandomize::max);
}

}  // namespace Morvik
