/*
 * Turns numbers into short texts for players and rounds them. The two shortening methods first
 * bring the number down by thousands in Shrink, then write what is left and add a suffix from
 * FarmSuffix for the number of steps. Separators depend on the language of the device and of the
 * texts. Infinity and NaN are turned away before any shortening or conversion to an integer.
 */
#include "core/helpers/ExtensionMethods.h"

#include <cmath>
#include <limits>

#include "core/helpers/DecimalMark.h"
#include "core/services/StaticContainer.h"
#include "data/stats/SettingName.h"
#include "engine/device/Device.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"

namespace Morvik {

using engine::Device;
using engine::Maths;
using engine::Text;

namespace {

// Divides the number by 1000 until it is below the limit; returns how often. Incomes grow for ever: callers
// turn infinity away.
int32_t Shrink(double& number, double limit) {
  int32_t steps = 0;
  // With a limit of 1000, 5000000 becomes 5000, then 5, in 2 steps. Negative numbers are below any
  // positive limit and come back unchanged.
  for (; number >= limit; steps++) number *= 0.001;
  return steps;
}

bool IsRussian() {
  auto* localization = As<ILocalization>(StaticContainer::Get(StaticType::Localization));
  // As long as there is no localization, texts count as not Russian.
  return localization && localization->CurrentLanguage() == DeviceLanguage::Russian;
}

// In Russian texts a comma would begin the decimals.
std::string Grouped(double number) {
  const bool english = engine::Client::Current().Of<Device>().language == Device::english;
  return Text::Grouped(Maths::ToInt64(number), english && !IsRussian() ? "," : " ");
}

// Above the trillions "aa" to "zz", then "Aa" to "Az", "Ba" and so on.
std::string FarmSuffix(int32_t thousands) {
  constexpr const char* common[] = {"", "k", "m", "b", "t"};
  if (thousands < 5) return common[thousands];
  const int32_t place = thousands - 5;
  const auto letter = static_cast<char>('a' + place % 26);
  // Step 5 is place 0, "aa"; step 31 is place 26, "Aa". A finite double needs at most 102 steps of
  // 1000, so the capital gets no further than 'C'.
  return {place < 26 ? letter : static_cast<char>('A' + place / 26 - 1), letter};
}

}  // namespace

std::string DecimalMark::In(std::string_view number) {
  return Text::Replace(number, ".", IsRussian() ? "," : ".");
}

// `digits` limits the whole part: with 3, 5000000 is shrunk below 1000 and gives "5m", or "5.0m"
// with fillWithZero.
std::string ExtensionMethods::ToFormatNumber(double number, int32_t digits, bool fillWithZero) {
  if (!std::isfinite(number)) return engine::ToText(number);
  constexpr int32_t suffixes = 14;  // up to "ii"
  double shown = number;
  const int32_t thousands = Shrink(shown, std::pow(10.0f, static_cast<float>(digits)));
  std::string text = Grouped(shown);
  if (fillWithZero && number > 999 && static_cast<int32_t>(text.size()) < digits)
    text += DecimalMark::In(".0");
  return thousands < suffixes ? text + FarmSuffix(thousands) : text;
}

std::string ExtensionMethods::ToFormatNumberSimple(double number) {
  return std::isfinite(number) ? Grouped(number) : engine::ToText(number);
}

// Here `digits` counts the digits on both sides of the point. With 3, 1500000 shrinks to 1.5 in 2
// steps; one whole digit leaves a scale of 100, so 150 / 100 gives "1.5", which is filled up to
// "1.50m".
std::string ExtensionMethods::ToFormatNumberFarm(double number, int32_t digits) {
  if (!std::isfinite(number)) return engine::ToText(number);
  double shown = number;
  const int32_t thousands = Shrink(shown, 1000);
  if (thousands == 0) shown = Maths::Round(number);

  const auto whole = static_cast<int32_t>(engine::ToText(Maths::ToInt64(shown)).size());
  const double scale = std::pow(10.0, digits - whole);
  std::string text = engine::ToText(static_cast<double>(Maths::ToInt64(shown * scale)) / scale);

  const bool hasPoint = Text::Contains(text, ".");
  // The point takes a character but is no digit, hence the one added for it.
  const int32_t missing = digits - static_cast<int32_t>(text.size()) + hasPoint;
  if (number > 999 && missing > 0) {
    if (!hasPoint) text += '.';
    text.append(missing, '0');
  }
  return DecimalMark::In(text) + FarmSuffix(thousands);
}

std::string ExtensionMethods::FormatNumber(int64_t value) { return Text::Grouped(value, " "); }

int32_t ExtensionMethods::GetPow(double number) {
  // Written this way round, the test also catches NaN, which fails every comparison.
  if (!(number > 0)) return 0;
  using Single = std::numeric_limits<float>;
  // Numbers outside the range of float, such as 1e100, must keep the double logarithm, since the
  // cast would lose them.
  const bool isSingle = number >= Single::min() && number <= Single::max();
  return Maths::ToInt32(isSingle ? std::log10(static_cast<float>(number)) : std::log10(number));
}

// For integers `power` counts the places cleared before the point: 1234 with 2 gives 1200. In the
// overloads for real numbers it counts the decimals kept: 1.234 with 2 gives 1.23.
int32_t ExtensionMethods::Round(int32_t value, int32_t power) {
  const int32_t unit = Maths::ToInt32(std::pow(10.0f, static_cast<float>(power)));
  // A negative power makes the unit 0, which must not become a divisor.
  return unit == 0 ? 0 : Maths::ToInt32(Maths::Round(static_cast<double>(value) / unit) * unit);
}

float ExtensionMethods::Round(float value, int32_t power) {
  const float unit = std::pow(10.0f, static_cast<float>(power));
  // The scaled value passes through an int32_t, so it must fit in one; the double overload has no
  // such step.
  return static_cast<float>(Maths::RoundToInt32(value * unit)) / unit;
}

double ExtensionMethods::Round(double value, int32_t power) {
  const double unit = std::pow(10.0, power);
  return Maths::Round(value * unit) / unit;
}

std::string ExtensionMethods::GetNumberRim(int32_t value) {
  constexpr const char* labels[] = {"0", "I", "II", "III", "IV", "V"};
  return value >= 0 && value < static_cast<int32_t>(std::size(labels)) ? labels[value] : "";
}

std::string ExtensionMethods::Suffix(SettingName setting) { return setting == SettingName::HP ? "%" : ""; }

}  // namespace Morvik
