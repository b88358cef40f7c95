#include "online/players/PlayerNames.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "ui/texts/ILocalization.h"

namespace Morvik {

namespace {

constexpr size_t longestName = 64;

// Until a player chooses a name, it is "Player_" and the time at which his account was made, in seconds with
// a fraction. All of these begin alike, and labels cut them: only their last digits are shown, which differ
// even between two accounts of the same second.
std::string ShortenDefault(const std::string& name) {
  constexpr std::string_view prefix = "Player_", digits = "0123456789";
  constexpr size_t timeLength = 10, shown = 3;
  const auto afterDigits = [&](size_t from) {
    return std::min(name.find_first_not_of(digits, from), name.size());
  };
  const size_t point = prefix.size() + timeLength;
  if (!name.starts_with(prefix) || afterDigits(prefix.size()) != point) return name;
  const size_t end = name.substr(point, 1) == "." ? afterDigits(point + 1) : point;
  std::string time = name.substr(prefix.size(), end - prefix.size());
  std::erase(time, '.');
  return std::string(prefix) + time.substr(time.size() - shown) + name.substr(end);
}

// The mark of a bot, before its name or behind that of a player whom it replaces.
const std::string botMark = "(AI)";

// Games give names too, and have texts for them: "name.Captain".
std::string Translate(const std::string& name) {
  ILocalization* localization = ExtensionMethods::Localization();
  std::string text;
  return localization && localization->TryLocalize("name." + name, text) ? text : name;
}

}  // namespace

std::string PlayerNames::OneLine(const std::string& name) {
  std::string line = engine::Text::Left(engine::Text::Repair(name), longestName);
  std::ranges::replace_if(
      line, [](unsigned char character) { return character < ' '; }, ' ');
  return line;
}

std::string PlayerNames::Shown(const std::string& name) {
  return engine::Text::Replace(ShortenDefault(Translate(OneLine(name))), botMark, Translate(botMark));
}

std::string PlayerNames::InMarkup(const std::string& name) {
  // An empty pair of tags behind each bracket leaves nothing that could begin one.
  return engine::Text::Replace(Shown(name), "<", "<<b></b>");
}

void PlayerNames::Show(engine::TextGraphic* label, const std::string& name) {
  if (!label) return;
  label->SetMarkup(false);
  label->SetText(Shown(name));
}

}  // namespace Morvik
