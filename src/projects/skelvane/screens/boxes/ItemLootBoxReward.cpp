/*
 * Shows one reward from a loot box, starting at a scattered point and playing its opening
 * animation. Initialize passes the reward to UpdateItem, which fills the icon, texts and colours
 * once and then calls UpdateCardsInfo. For a card, that method looks up the unit whose next grade
 * is paid with it and compares the player's stock with the price.
 */
#include "projects/skelvane/screens/boxes/ItemLootBoxReward.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "data/references/ReferenceType.h"
#include "economy/prices/IPrice.h"
#include "economy/resources/DataResource.h"
#include "engine/maths/Vector2.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "ui/displays/ImageColorSwitcher.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"

namespace Morvik {

void ItemLootBoxReward::WhenCreated() {
  ItemSkelvane::WhenCreated();
  // An index beyond the last sibling is meant to place the item after all the others.
  UTExtensions::SafeSetComplete(button, this, [this] { transform->SetSiblingIndex(INT32_MAX); });
  // Open is followed by Custom1; the ends of other animations are ignored.
  UTExtensions::SafeSetComplete(view, this, [](UTView* completed, UIAnimationEvent event) {
    if (event == UIAnimationEvent::Open) completed->PlayAnimation(UIAnimationEvent::Custom1);
  });
}

void ItemLootBoxReward::Initialize(const Params& parameters) {
  UpdateItem(parameters.Get<IPrice>(), parameters.Get<int32_t>());
  const auto x = static_cast<float>(ExtensionMethods::GetRnd(100, true)),
             y = static_cast<float>(ExtensionMethods::GetRnd(30, true));
  // The offset is subtracted from the random point: draws of 40 and 10 with an offset of (200, 50)
  // give (-160, -40). The position is set before Open starts, so the animation begins from there.
  Rect()->SetAnchoredPosition(engine::Vector2(x, y) - parameters.Get<engine::Vector2>());
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
}

void ItemLootBoxReward::UpdateItem(IPrice* reward, int32_t index) {
  if (index >= 0) SetIndex(index);
  // The index above is updated even when the reward is null or one is already held; everything
  // below runs only for the first reward.
  if (reward_ || !reward) return;
  reward_ = reward;
  std::vector<std::string> variant;
  // An id containing "cards.items" asks for the "blueprint" picture, others for "full". Abilities
  // leave the list empty and so ask for the plain icon again.
  if (reward->ResourceType() != ReferenceType::Abilities)
    variant = {engine::Text::Contains(reward->ResourceId(), "cards.items") ? "blueprint" : "full"};
  ExtensionMethods::SafeSetSprite(icon, reward->GetIcon({}));  // stays where there is no such variant
  ExtensionMethods::SafeSetSprite(icon, reward->GetIcon(variant));
  ExtensionMethods::SafeSetSprite(imageBG, reward->GetIcon({"bg"}));
  ExtensionMethods::SafeSetText(textTop, ExtensionMethods::Translate(reward->GetString({"name"})));
  ExtensionMethods::SafeSetText(textBottom, reward->GetAmountString(Payer()));
  for (engine::Image* image : coloredBGImages) ExtensionMethods::SafeSetColor(image, reward->Color());
  UpdateCardsInfo();
}

// The id is lowered before the test and needs both dots: "Resources.Cards.Knight" counts as a
// card, "cards.knight" does not.
void ItemLootBoxReward::UpdateCardsInfo() {
  const bool isCard =
      reward_ && engine::Text::Contains(engine::Text::ToLower(reward_->ResourceId()), ".cards.");
  if (imageBG) imageBG->SetEnabled(!isCard);
  ExtensionMethods::SafeSetGOstate(imageAlternateBG1, isCard);
  ExtensionMethods::SafeSetGOstate(imageAlternateBG2, isCard);
  if (!isCard) return ExtensionMethods::SafeSetGOstate(cardsPlace, false);
  DataUnitSkelvane* owner = FindCardOwner();
  if (!owner) return;
  // NextGrade needs no check, as FindCardOwner returns only units that have one.
  IPrice* needed = owner->NextGrade()->PriceCards();
  const auto* held = GetData<DataResource>(ReferenceType::Resources, reward_->ResourceId());
  // Whole cards are compared: 9.8 held against 10 needed is 9 against 10, so the mark stays
  // hidden. It is hidden too when the player has no record of the resource.
  ExtensionMethods::SafeSetGOstate(
      maxCountMark, held && std::trunc(held->Value()) >= std::trunc(needed->GetAmount(Payer(), 1)));
  ExtensionMethods::SafeSetText(textCardsAmount, needed->GetAmountString(Payer()));
  TeamState::Paint(colorSwitches, teamStates, static_cast<int32_t>(owner->Reference()->team));
  ExtensionMethods::SafeSetGOstate(cardsPlace, !owner->MaxLevel());
}

// Returns the first unit whose next grade costs exactly this resource, or null. Units without a
// next grade are skipped. reward_ must be set, which the card test in UpdateCardsInfo ensures.
DataUnitSkelvane* ItemLootBoxReward::FindCardOwner() {
  for (DataUnitSkelvane* unit : GetDatas(ReferenceType::Units)->ItemsOf<DataUnitSkelvane>()) {
    if (unit->NextGrade() && unit->NextGrade()->PriceCards()->ResourceId() == reward_->ResourceId())
      return unit;
  }
  return nullptr;
}

// Formats the reward passed in, not the one held; null gives an empty text.
std::string ItemLootBoxReward::GetAmountText(IPrice* reward) const {
  return reward ? ExtensionMethods::ToFormatNumber(reward->Amount(), digitsCount) : "";
}

void ItemLootBoxReward::Describe(engine::Type& type) {
  type.Field("icon", &ItemLootBoxReward::icon);
  type.Field("imageBG", &ItemLootBoxReward::imageBG);
  type.Field("imageAlternateBG1", &ItemLootBoxReward::imageAlternateBG1);
  type.Field("imageAlternateBG2", &ItemLootBoxReward::imageAlternateBG2);
  type.Field("coloredBGImages", &ItemLootBoxReward::coloredBGImages);
  type.Field("textTop", &ItemLootBoxReward::textTop);
  type.Field("textBottom", &ItemLootBoxReward::textBottom);
  type.Field("digitsCount", &ItemLootBoxReward::digitsCount);
  type.Field("button", &ItemLootBoxReward::button);
  type.Field("cardsPlace", &ItemLootBoxReward::cardsPlace);
  type.Field("textCardsAmount", &ItemLootBoxReward::textCardsAmount);
  type.Field("maxCountMark", &ItemLootBoxReward::maxCountMark);
  type.Field("colorSwitches", &ItemLootBoxReward::colorSwitches);
  type.Field("teamStates", &ItemLootBoxReward::teamStates);
}
ENGINE_TYPE(ItemLootBoxReward)

}  // namespace Morvik
