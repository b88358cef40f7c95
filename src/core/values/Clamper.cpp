/*
 * Keeps a number within two bounds and reports changes through one event, whose argument depends
 * on the operation: the new value, the delta asked for, or the old value minus the wanted one.
 * Plus and the one-number Set change the number and then clamp it. Scaling, and adding or
 * subtracting another object, go through the three-number Set, which stores its input as it is,
 * and clamp last without an event. The dictionary and the described type carry the same three
 * numbers.
 */
#include "core/values/Clamper.h"

#include <cmath>

#include "core/helpers/DecimalMark.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "data/stats/SettingName.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace Morvik {

using engine::Maths;
using engine::Text;

Clamper* Clamper::Zero() { return New<Clamper>(0.0f); }

float Clamper::Percent() const { return max > min ? (current - min) / (max - min) : 0; }

void Clamper::Send() { OnChangeCurrent(current); }

void Clamper::Increment(float delta) {
  Plus(delta);
  // Carries the delta asked for, even where the clamp cut it: from 8 with a max of 10,
  // Increment(5) ends at 10 and tells 5.
  OnChangeCurrent(delta);
}

void Clamper::Set(float wanted) {
  // Taken before the clamp: from 8 with a max of 10, Set(12) leaves 10 and tells -4.
  const float change = current - wanted;
  current = wanted;
  Clamp();
  OnChangeCurrent(change);
}

void Clamper::SetByPercent(float percent) {
  // A share outside 0 to 1 leaves the bounds: between 2 and 10, 1.5 gives 14.
  current = GetPercent(percent);
  Send();
}

void Clamper::Plus(float value) {
  current += value;
  Clamp();
}

void Clamper::AdditionByPercent(float value) { Plus((max - min) * value); }

// With a max of 50 and a value from 0.1 to 0.2, this adds 5 to 10 before the clamp.
void Clamper::AdditionByPercent(const Clamper& value) { Plus(value.RandomValue() * max); }

void Clamper::Clamp() {
  if (current >= max) current = max;
  // Tested last, so it decides when the bounds are crossed: with min 5 and max 3, a 4 becomes 3
  // and then 5.
  if (current <= min) current = min;
}

void Clamper::Set(float newMin, float newCurrent, float newMax) {
  min = newMin;
  current = newCurrent;
  max = newMax;
}

void Clamper::ToInt() { Set(std::ceil(min), std::ceil(current), std::ceil(max)); }

float Clamper::RandomValue() const { return engine::Client::Current().random.Float(min, max); }

Clamper* Clamper::Clone() const { return New<Clamper>(min, current, max); }

Dictionary* Clamper::Serialize() const {
  auto* dictionary = New<Dictionary>();
  dictionary->Set("min", min);
  dictionary->Set("current", current);
  dictionary->Set("max", max);
  return dictionary;
}

void Clamper::Deserealize(Dictionary* dictionary) {
  // Texts of JSON hold doubles and whole numbers.
  auto read = [&](std::string_view key) {
    const Value* value = dictionary ? dictionary->Find(key) : nullptr;
    const std::optional<double> number = value ? value->Number() : std::nullopt;
    // A number is narrowed to float here; a null dictionary, a missing key or a value without a
    // number goes to Extract.
    return number ? static_cast<float>(*number) : ExtensionsBase::Extract<float>(dictionary, key);
  };
  min = read("min");
  current = read("current");
  max = read("max");
}

Clamper& Clamper::operator+=(const Clamper& other) {
  Set(min + other.min, current + other.current, max + other.max);
  Clamp();
  return *this;
}

Clamper& Clamper::operator-=(const Clamper& other) {
  Set(min - other.min, current - other.current, max - other.max);
  Clamp();
  return *this;
}

Clamper& Clamper::operator*=(float factor) {
  // A negative factor crosses the bounds: 0, 5, 10 times -1 ends with `current` at the new min,
  // above the new max.
  Set(min * factor, current * factor, max * factor);
  Clamp();
  return *this;
}

Clamper& Clamper::operator/=(float factor) {
  Set(min / factor, current / factor, max / factor);
  Clamp();
  return *this;
}

Clamper& Clamper::operator+=(float value) {
  Plus(value);
  return *this;
}

std::string Clamper::ToString() { return Text::Format("{0} | {1}", current, max); }

std::string Clamper::ToString(SettingName setting) const {
  // Made whole before the factor 3.6 below, so a displayed speed moves in steps of 3.6.
  const int32_t whole = Maths::ToInt32(max);
  switch (setting) {
    case SettingName::Damage:
      return Text::Format("{0} - {1}", Maths::ToInt32(min), DecimalMark::In(engine::ToText(max)));
    case SettingName::Speed:
      return Text::Format("{0} {1}", DecimalMark::In(engine::ToText(static_cast<float>(whole * 3.6))),
                          ExtensionMethods::Translate("km/h"));
    case SettingName::Cooldown:
      return Text::Format("{0} {1}", whole, ExtensionMethods::Translate("sec"));
    case SettingName::Radius:
      return Text::Format("{0} {1}", whole, ExtensionMethods::Translate("m"));
    case SettingName::RotationSpeed:
      return Text::Format("{0}{1}", whole, ExtensionMethods::Translate("°/sec"));
    default:
      return Text::Format("{0}", whole);
  }
}

std::string Clamper::Info() const {
  return Text::Format("{0} | {1} | {2}", min, Maths::ToInt32(current), max);
}

void Clamper::Describe(engine::Type& type) {
  type.Field("min", &Clamper::min);
  type.Field("current", &Clamper::current);
  type.Field("max", &Clamper::max);
}

ENGINE_TYPE(Clamper)

}  // namespace Morvik
