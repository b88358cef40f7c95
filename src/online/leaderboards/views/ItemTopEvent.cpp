/*
 * Draws a leaderboard row that its panel reuses for different members. Initialize unpacks the
 * parameters and passes them to UpdateData, which can also be called directly; it hides the row if
 * there is no member, and otherwise sets texts, team colours, own-player marks and background in
 * one pass. The look depends on the member, the team and the row's position among its siblings.
 * Apart from that, enabling the row starts a two-step animation that the handler set in
 * WhenCreated carries on.
 */
#include "online/leaderboards/views/ItemTopEvent.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/NotImplemented.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "media/colors/ColorGetter.h"
#include "online/leaderboards/DataMember.h"
#include "online/players/PlayerNames.h"
#include "ui/displays/ImageColorSwitcher.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemTopEvent::WhenCreated() {
  ListItem::WhenCreated();
  // Chains the animations: when Actuate completes, Open starts. Other events pass through without
  // effect, so the end of Open does not start it again.
  UTExtensions::SafeSetComplete(view, this, [this](UTView*, UIAnimationEvent event) {
    if (event == UIAnimationEvent::Actuate) view->PlayAnimation(UIAnimationEvent::Open);
  });
}

// Starts the chain anew each time the row is enabled, which includes a row that was hidden and is
// shown again.
void ItemTopEvent::WhenEnabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate); }

// The interface demands this method, but a call ends in an exception, so code that handles rows
// through IUIItemRect must not ask this one for its rectangle.
engine::Rectangle* ItemTopEvent::Rect() { throw engine::NotImplemented("Rect"); }

// Both numbers are int32_t and are told apart by their order alone: the first is the team, the
// second the index. PanelTop passes {member, topTeam, index}; swapping them would still compile.
void ItemTopEvent::Initialize(const Params& parameters) {
  UpdateData(parameters.Get<DataMember>(), parameters.Get<int32_t>(), parameters.Get<int32_t>(1));
}

void ItemTopEvent::UpdateData(DataMember* member, int32_t team, int32_t index) {
  // Hides the row and leaves its old contents. Nothing here activates it again, so the caller has
  // to do that before or after a later update.
  if (!member) return object->SetActive(false);
  if (view) view->index = index;
  DrawTexts(member);
  TeamState::Paint(colorSwitches, teamStates, team);
  // The own row paints one more switcher, with the same states and team as the others.
  if (member->IsMe) TeamState::Paint({colorMyItem}, teamStates, team);
  ExtensionMethods::SafeSetGOstate(iconBGMy, member->IsMe);
  ExtensionMethods::SafeSetColor(iconBGMy, member->IsMe ? colorNameMy : colorNameNormal);
  ExtensionMethods::SafeSetColor(iconBorder, member->IsMe ? colorNameMy : colorNameGray);
  DrawBackground(member->Place);
}

void ItemTopEvent::DrawTexts(DataMember* member) {
  // The colour is put on the caption before the score is appended, so the number keeps the colour
  // of the text component. A key translated as "Score" and a score of 120 give "Score: 120", with
  // only "Score: " coloured by colorScore.
  std::string caption = ExtensionMethods::Translate(stringScoriesKey) + ": ";
  if (colorScore) caption = ExtensionMethods::Color(caption, colorScore->Color());
  PlayerNames::Show(textPlayerName, member->Nick);
  ExtensionMethods::SafeSetText(textPlayerPosition, engine::ToText(member->Place + 1));
  ExtensionMethods::SafeSetText(textPlayerPoints, caption + engine::ToText(member->Score()));
  for (engine::TextGraphic* text : {textPlayerName, textPlayerPosition, textPlayerPoints})
    ExtensionMethods::SafeSetColor(text, member->IsMe ? colorNameMy : colorNameNormal);
}

void ItemTopEvent::DrawBackground(int64_t place) {
  if (!imageBG) return;
  // Stripes follow the position among the siblings, whereas medals follow the place. A row at
  // sibling index 1 with place 1 is odd and has a medal: it gets spritePlacedBG, alpha 1 and then
  // colorTopSecond.
  const bool isOdd = transform->SiblingIndex() % 2 == 1;
  ColorGetter* const medals[] = {colorTopFirst, colorTopSecond, colorTopThird};
  // Also guards the array access below: places 0 to 2 have a medal, while -1 or 3 fall back to the
  // striped sprites.
  const bool hasMedal = place >= 0 && place < std::ssize(medals);
  ExtensionMethods::SafeSetSprite(imageBG, hasMedal ? spritePlacedBG : isOdd ? spriteOddBG : spriteEvenBG);
  imageBG->color = imageBG->color.WithAlpha(isOdd ? 1 : 0);
  if (hasMedal) ExtensionMethods::SafeSetColor(imageBG, medals[place]);
}

void ItemTopEvent::Describe(engine::Type& type) {
  type.Field("colorSwitches", &ItemTopEvent::colorSwitches);
  type.Field("teamStates", &ItemTopEvent::teamStates);
  type.Field("imageBG", &ItemTopEvent::imageBG);
  type.Field("iconBGMy", &ItemTopEvent::iconBGMy);
  type.Field("iconBorder", &ItemTopEvent::iconBorder);
  type.Field("spriteOddBG", &ItemTopEvent::spriteOddBG);
  type.Field("spriteEvenBG", &ItemTopEvent::spriteEvenBG);
  type.Field("spritePlacedBG", &ItemTopEvent::spritePlacedBG);
  type.Field("colorMyItem", &ItemTopEvent::colorMyItem);
  type.Field("colorTopFirst", &ItemTopEvent::colorTopFirst);
  type.Field("colorTopSecond", &ItemTopEvent::colorTopSecond);
  type.Field("colorTopThird", &ItemTopEvent::colorTopThird);
  type.Field("colorNameNormal", &ItemTopEvent::colorNameNormal);
  type.Field("colorNameMy", &ItemTopEvent::colorNameMy);
  type.Field("colorNameGray", &ItemTopEvent::colorNameGray);
  type.Field("colorScore", &ItemTopEvent::colorScore);
  type.Field("textPlayerName", &ItemTopEvent::textPlayerName);
  type.Field("textPlayerPosition", &ItemTopEvent::textPlayerPosition);
  type.Field("textPlayerPoints", &ItemTopEvent::textPlayerPoints);
  type.Field("stringScoriesKey", &ItemTopEvent::stringScoriesKey);
  type.Field("view", &ItemTopEvent::view);
}
ENGINE_TYPE(ItemTopEvent)

}  // namespace Morvik
