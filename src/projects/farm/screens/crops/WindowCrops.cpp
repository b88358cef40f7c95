/*
 * Shows the plants as a grid of cards, with counts for their levels and offers of boxes, and an
 * overlay while a box is opened. The cards are created once at the start, whereas counts and
 * offers are renewed at each showing. Messages drive the overlay: OpenBox brings it up with a
 * card, and PartFound then writes what was found. A tap closes it after a moment, and so does
 * hiding the window.
 */
#include "projects/farm/screens/crops/WindowCrops.h"

#include <array>

#include "core/helpers/ExtensionMethods.h"
#include "economy/offers/DataAction.h"
#include "economy/resources/DataResource.h"
#include "engine/device/Device.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/farm/board/FarmPages.h"
#include "projects/farm/board/ItemPickPlant.h"
#include "projects/farm/data/bonuses/ShopItemData.h"
#include "projects/farm/data/boxes/DataLootBoxesFarm.h"
#include "projects/farm/data/plants/DataPlants.h"
#include "projects/farm/data/plants/PlantRarity.h"
#include "projects/farm/data/season/DataFarm.h"
#include "projects/farm/screens/crops/ItemCropsLevel.h"
#include "projects/farm/screens/shop/ItemShop.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

namespace {

// This sizes the arrays in CreatePlants. A plant whose rarity is 4 or more would make at() throw
// there.
constexpr int32_t rarities = 4;
constexpr int32_t rows = 3;
// The height of the top row; the others follow below it.
constexpr float firstRow = 250;
constexpr float levelWidth = 400;
// Seconds in which a tap doesn't close the overlay, so that a double tap on the box shows its part.
constexpr double shortestOpening = 1;

}  // namespace

void WindowCrops::WhenStarted() {
  WindowFarm::WhenStarted();
  if (!IsPlaying()) return;
  UTExtensions::SafeSetPress(btnClose, this, [this] {
    // The press counts only while this page is the current one, so it can't send the player away
    // from another.
    if (UI()->CurrentPage() == Page::Crops) FarmPages::Request({Page::Base});
  });
  UTExtensions::SafeSetPress(unlockGOButton, this, &WindowCrops::CloseUnlockGO);
  UTExtensions::SafeSetPress(btnCheat, this, &WindowCrops::Cheat);
  ExtensionMethods::SafeSetGOstate(btnCheat,
                                   engine::Client::Current().Of<engine::Device>().isDevelopmentBuild);
  FarmPages::Open(btnInfo, Page::LootBoxesInfo, Page::Crops);
  // This is the state at the start. If some plots are still unopened, Reaction lifts the blocker
  // later, at SlotOpened.
  ExtensionMethods::SafeSetGOstate(shopItemsBlocker, !Farm()->AllSlotsOpened());
  ExtensionMethods::SafeSetGOstate(unlockGO, false);
  LootBoxes()->OnChangedCollection.Add(this, &WindowCrops::UpdatePurchases);
  CreatePlants();
}

DataPlants* WindowCrops::Plants() {
  if (!plants_) plants_ = GetDatas<DataPlants>(ReferenceType::Plants);
  return plants_;
}

DataLootBoxesFarm* WindowCrops::LootBoxes() {
  if (!lootBoxes_) lootBoxes_ = GetDatas<DataLootBoxesFarm>(ReferenceType::LootBoxes);
  return lootBoxes_;
}

void WindowCrops::AfterShow(const Params& parameters) {
  WindowFarm::AfterShow(parameters);
  UpdatePurchases();
  CreateLevels();
}

void WindowCrops::AfterHide(const Params& parameters) {
  WindowFarm::AfterHide(parameters);
  ListItem::DestroyAll(levelItems_);
  // Otherwise an overlay left open would still be there at the next showing.
  HideOpening();
}

// Plants

// In columns of three, rarity after rarity, with a wider gap between these.
void WindowCrops::CreatePlants() {
  const std::vector<Ref<DataPlant>> plants = Plants()->ItemsOf<DataPlant>();
  // The plants are counted before any card is placed, because the column where a rarity begins
  // depends on the sizes of those before it.
  std::array<int32_t, rarities> count{};
  for (DataPlant* plant : plants) count.at(plant->Reference()->rarity)++;
  std::array<int32_t, rarities + 1> firstColumn{};
  // Adding rows - 1 rounds up: 7 plants take 3 columns and 3 plants take 1, so the rarities after
  // them begin at columns 3 and 4. A rarity without plants takes none. The last entry is the
  // number of all columns.
  for (int32_t i = 0; i < rarities; i++) firstColumn[i + 1] = firstColumn[i] + (count[i] + rows - 1) / rows;

  const auto size = static_cast<float>(itemSize);
  std::array<int32_t, rarities> placed{};
  for (DataPlant* plant : plants) {
    const auto rarity = static_cast<int32_t>(plant->Reference()->rarity);
    auto* card = ExtensionMethods::Create<ItemPickPlant>(UIItemType::ItemPickPlantC, itemsParent,
                                                         {plant, Page::Crops});
    if (!card) return;
    // With 7 of its rarity already placed, a card goes into the third column (7 / 3 = 2) and the
    // second row (7 % 3 = 1).
    const int32_t column = firstColumn[rarity] + placed[rarity] / rows;
    const int32_t row = placed[rarity] % rows;
    card->object->name = plant->ReferenceId();
    engine::Rectangle* rect = card->Rect();
    // Both horizontal anchors go to the left edge, from which x is measured. The vertical ones
    // stay as they were.
    rect->SetAnchors({0, rect->AnchorMin().y}, {0, rect->AnchorMax().y});
    // With a size of 200 and a spacing of 20, the first card of rarity 1 in column 3 gets 40 + 100
    // + 660 = 800. The first term is the wider gap between rarities.
    const float x = 2 * itemSpacing.x * static_cast<float>(rarity) + size / 2 +
                    (itemSpacing.x + size) * static_cast<float>(column);
    rect->SetAnchoredPosition({x, firstRow - (itemSpacing.y + size) * static_cast<float>(row)});
    // Only the first card of a rarity moves and colours the caption, to stand at the card's left
    // edge. The count has to rise for each card, so it is in the part of the condition that is
    // evaluated every time.
    if (placed[rarity]++ > 0 || rarity >= std::ssize(types)) continue;
    auto* caption = As<engine::Rectangle>(types[rarity]->transform);
    caption->SetAnchoredPosition({x - size / 2, caption->AnchoredPosition().y});
    ExtensionMethods::SafeSetColor(types[rarity], Plants()->Reference()->plantRaritiesColors.at(rarity));
  }
  // The width follows from the total of columns and the gaps of all four rarities; the height is
  // kept.
  itemsParent->SetSizeDelta(
      {2 * itemSpacing.x * rarities + (itemSpacing.x + size) * static_cast<float>(firstColumn[rarities]),
       itemsParent->SizeDelta().y});
}

// Each shows the plants of its level and above.
void WindowCrops::CreateLevels() {
  // ShowFound calls this while the window is open, so the old entries must go first.
  ListItem::DestroyAll(levelItems_);
  ReferencePlants* references = Plants()->Reference();
  for (int32_t level = 0; level < references->plantLevelsCount; level++) {
    int32_t reached = 0;
    // The comparison adds 1 or 0: a plant at level 2 is counted in the entries 0, 1 and 2.
    for (DataPlant* plant : Plants()->ItemsOf<DataPlant>()) reached += plant->Level() >= level;
    const std::string share = std::to_string(reached) + "/" + std::to_string(references->items.size());
    auto* item = ExtensionMethods::Create<ItemCropsLevel>(UIItemType::ItemCropsLevel, cropsLevelsParent,
                                                          {level, share});
    if (!item) return;
    item->Rect()->SetAnchoredPosition({levelWidth * static_cast<float>(level), 0});
    ExtensionMethods::SafeSetColor(item->object->Get<engine::Image>(),
                                   references->plantLevelsColors.at(level));
    levelItems_.push_back(item);
  }
}

// Boxes

void WindowCrops::UpdatePurchases() {
  // Boxes may change while the window is hidden. Nothing is done then, as AfterShow catches up.
  if (!onScreen) return;
  // The first place offers a single box to a player who owns none, and the free opening to one who
  // has at least one.
  const char* first = LootBoxes()->Owned() < 1 ? "actions.lootBox.single" : "actions.lootBox.free";
  const char* offers[] = {first, "actions.lootBox.common", "actions.lootBox.golden"};
  for (int32_t i = 0; i < std::ssize(offers); i++) {
    auto* action = GetData<DataAction>(ReferenceType::Actions, offers[i]);
    if (!action) continue;
    const Params parameters{Page::Crops, New<ShopItemData>(action)};
    // Cards that exist are filled again, so the first can change its offer without being replaced.
    if (i < std::ssize(shopItems_)) {
      shopItems_[i]->Initialize(parameters);
      continue;
    }
    auto* item = ExtensionMethods::Create<FARM::ItemShop>(UIItemType::ItemShop, boxesPanel, parameters);
    if (!item) return;
    // Anchor and pivot share the values 0, 0.5 and 1, which puts the three cards at the left edge,
    // the middle and the right edge without reaching beyond the panel's sides.
    const engine::Vector2 place{0.5f * static_cast<float>(i), 0.5f};
    item->Rect()->SetAnchors(place, place);
    item->Rect()->SetPivot(place);
    item->Rect()->SetAnchoredPosition({0, -100});
    shopItems_.push_back(item);
  }
  // ChildCount includes the blocker itself, so the last index is one less.
  if (shopItemsBlocker) shopItemsBlocker->SetSiblingIndex(shopItemsBlocker->Parent()->ChildCount() - 1);
}

void WindowCrops::Reaction(Message message, const Params& parameters) {
  WindowFarm::Reaction(message, parameters);
  if (message == Message::OpenBox) ShowOpening(parameters);
  if (message == Message::PartFound) ShowFound(parameters);
  // The blocker is only ever lifted here, since AllSlotsOpened stays true in later seasons.
  if (message == Message::SlotOpened && Farm()->AllSlotsOpened())
    ExtensionMethods::SafeSetGOstate(shopItemsBlocker, false);
}

void WindowCrops::ShowOpening(const Params& parameters) {
  // Another box may be opened while the overlay still shows the card of the one before.
  if (unlockedPlant_) unlockedPlant_->DestroySelf();
  openBoxStartTime_ = ExtensionsBase::CurrentTime();
  ExtensionMethods::SafeSetGOstate(unlockGO, true);
  // The texts stay empty until PartFound tells what the box held.
  ExtensionMethods::SafeSetText(textUnlock, "");
  ExtensionMethods::SafeSetGOstate(textUnlockVal, false);
  PlaySound(soundOpenBox);
  unlockedPlant_ =
      ExtensionMethods::Create<ItemPickPlant>(UIItemType::ItemPickPlant, unlockGOButton->transform,
                                              ExtensionMethods::Append(parameters, true, {Page::Crops}));
  // A tap on the card closes the overlay too.
  if (unlockedPlant_ && unlockedPlant_->button) unlockedPlant_->button->SetEnabled(false);
}

void WindowCrops::ShowFound(const Params& parameters) {
  auto* plant = parameters.Get<DataPlant>();
  const bool duplicate = parameters.Get<bool>();
  ExtensionMethods::SafeSetGOstate(textUnlockVal, duplicate);
  // The order matters. A duplicate is reported whatever the plant's state; then a completed plant
  // is new at level 0 and has risen above it. Of the incomplete ones, an unlocked plant got a
  // piece of its medal, and a locked one a piece of itself.
  const char* key = duplicate            ? "crops_pieceDuplicate"
                    : plant->Completed() ? (plant->Level() > 0 ? "crops_plantLevelUp" : "crops_plantUnlocked")
                    : plant->Unlocked()  ? "crops_pieceOfMedal"
                                         : "crops_pieceFound";
  const std::string name = ExtensionMethods::Translate(plant->Reference()->name);
  ExtensionMethods::SafeSetText(textUnlock, engine::Text::Format(ExtensionMethods::Translate(key), name));
  // Completion may have changed the plant's level, so the counts are made anew. A single piece
  // leaves them as they are.
  if (plant->Completed()) CreateLevels();
}

void WindowCrops::CloseUnlockGO() {
  // A tap 0.4 seconds after the opening is ignored; from 1 second on it closes.
  if (ExtensionsBase::CurrentTime() - openBoxStartTime_ >= shortestOpening) HideOpening();
}

void WindowCrops::HideOpening() {
  // AfterHide comes here even if no box was opened, so there may be no card.
  if (unlockedPlant_) unlockedPlant_->DestroySelf();
  ExtensionMethods::SafeSetGOstate(unlockGO, false);
}

// For development builds.
void WindowCrops::Cheat() {
  Farm()->Gems()->Increment(1e7);
  Farm()->Gold()->Increment(1e10);
  const std::vector<Ref<DataPlant>> plants = Plants()->ItemsOf<DataPlant>();
  // Each of the ten draws is independent, so one plant can be raised several times, by 4 upgrades
  // each.
  for (int32_t i = 0; i < 10; i++) ExtensionMethods::GetAtRandom(plants)->UpgradeNTimes(4);
}

void WindowCrops::Describe(engine::Type& type) {
  // Only what is set from outside is registered. The cards, the links to records and the opening
  // time are left out, as the window fills them itself.
  type.Field("itemsParent", &WindowCrops::itemsParent);
  type.Field("cropsLevelsParent", &WindowCrops::cropsLevelsParent);
  type.Field("shopItemsBlocker", &WindowCrops::shopItemsBlocker);
  type.Field("btnClose", &WindowCrops::btnClose);
  type.Field("itemSize", &WindowCrops::itemSize);
  type.Field("itemSpacing", &WindowCrops::itemSpacing);
  type.Field("types", &WindowCrops::types);
  type.Field("boxesPanel", &WindowCrops::boxesPanel);
  type.Field("unlockGO", &WindowCrops::unlockGO);
  type.Field("unlockGOButton", &WindowCrops::unlockGOButton);
  type.Field("textUnlock", &WindowCrops::textUnlock);
  type.Field("textUnlockVal", &WindowCrops::textUnlockVal);
  type.Field("btnInfo", &WindowCrops::btnInfo);
  type.Field("btnCheat", &WindowCrops::btnCheat);
  type.Field("soundOpenBox", &WindowCrops::soundOpenBox);
}
ENGINE_TYPE(WindowCrops)

}  // namespace Morvik
