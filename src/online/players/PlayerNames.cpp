#include "online/players/PlayerNames.h"

#include <algorithm>

#include "engine/objects/Text.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

namespace {

constexpr size_t longestName = 64;

}  // namespace

std::string PlayerNames::OneLine(const std::string& name) {
  std::string line = engine::Text::Left(engine::Text::Repair(name), longestName);
  std::ranges::replace_if(
      line, [](unsigned char character) { return character < ' '; }, ' ');
  return line;
}

std::string PlayerNames::InMarkup(const std::string& name) {
  // An empty pair of tags behind each bracket leaves nothing that could begin one.
  return engine::Text::Replace(OneLine(name), "<", "<<b></b>");
}

void PlayerNames::Show(engine::TextGraphic* label, const std::string& name) {
  if (!label) return;
  label->SetMarkup(false);
  label->SetText(OneLine(name));
}

}  // namespace Morvik
