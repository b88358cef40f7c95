/*
 * Draws a plant's card and reacts to taps on it. Initialize chooses one of three courses: a cover
 * for a card without a plant, the state before a find followed by Reveal, or the present state.
 * Drawing works from a PlantProgress, so the same code shows a past state and the present one. A
 * locked plant shows four quarters, an unlocked one a square of cells with lines between them,
 * which are built on the first draw and afterwards only recoloured while their count stays the
 * same.
 */
#include "projects/farm/board/ItemPickPlant.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/farm/board/FarmPages.h"
#include "projects/farm/data/plants/DataPlants.h"
#include "projects/farm/data/plants/FoundPart.h"
#include "projects/farm/data/plots/DataSlotFarm.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

namespace {

constexpr float gap = 2;  // between the parts, and the width of a line
constexpr float cropsScale = 0.7f;

// Of level colours there is one more than levels, but a plant at its last level may still find parts.
const engine::Color& ColorOf(const std::vector<engine::Color>& colors, int32_t level) {
  // With six colours, level 6 is drawn with entry 5, the last one.
  return colors.at(std::clamp<int32_t>(level, 0, static_cast<int32_t>(colors.size()) - 1));
}

}  // namespace

void ItemPickPlant::Initialize(const Params& parameters) {
  // Read before anything else, since the size, the listeners, the taps and the scale of the cells
  // depend on the page.
  page_ = parameters.Get<Page>();
  dataSlot_ = parameters.Get<DataSlotFarm>();
  dataPlant_ = parameters.Get<DataPlant>();
  dataPlants_ = GetDatas<DataPlants>(ReferenceType::Plants);
  if (page_ == Page::PickPlant) rectTransform->SetSizeDelta(parameters.Get<engine::Vector2>());
  fullLockText->SetText(ExtensionMethods::Translate("pickPlant_soon"));
  if (!dataPlant_) return ShowCoverOnly();

  // The card of a plant that isn't unlocked gets no handler and so ignores taps.
  if (dataPlant_->Unlocked()) button->clicked.Add(this, &ItemPickPlant::OnClick);
  if (auto* found = parameters.Get<FoundPart>()) {
    // The plant already counts the new part, so its present state would give the find away before
    // Reveal has played. This path leaves early and adds no listeners to the plant; Reveal brings
    // the card up to date itself.
    Draw(PlantProgress::Before(dataPlant_, *found));
    Start(Reveal(found));
    return;
  }
  UpdateUI();
  // Cards on the other pages are drawn once; on this one they follow the plant while they are
  // shown.
  if (page_ != Page::Crops) return;
  dataPlant_->OnPartUnlocked.Add(this, &ItemPickPlant::UpdateUI);
  dataPlant_->OnLevelUp.Add(this, &ItemPickPlant::UpdateUI);
}

void ItemPickPlant::DestroySelf() {
  // Takes back what Initialize added, so that the plant doesn't call a card that is gone. A card
  // with only a cover has no plant to leave.
  if (dataPlant_) {
    dataPlant_->OnPartUnlocked.Remove(this, &ItemPickPlant::UpdateUI);
    dataPlant_->OnLevelUp.Remove(this, &ItemPickPlant::UpdateUI);
  }
  ListItem::DestroySelf();
}

void ItemPickPlant::OnClick() {
  // The handler is added on other pages too, where a tap must not plant anything.
  if (page_ != Page::PickPlant) return;
  FarmPages::Request({Page::Base});
  dataSlot_->SetPlant(dataPlant_->ReferenceId(), Payer());
}

// Drawing

void ItemPickPlant::UpdateUI() {
  // A card without a plant has nothing to draw and keeps its cover.
  if (dataPlant_) Draw(PlantProgress::Of(dataPlant_));
}

// Draw and Reveal use the part's number as the index, so the order matters: part 0 is lockTL, part
// 3 is lockBR.
std::vector<engine::Rectangle*> ItemPickPlant::Locks() const { return {lockTL, lockTR, lockBL, lockBR}; }

// Sets each element on or off anew instead of relying on what was shown before, so it can run
// again after any change of the plant.
void ItemPickPlant::Draw(const PlantProgress& progress) {
  icon->SetOverrideSprite(ResourcesLoader()->Load<engine::Sprite>(dataPlant_->Reference()->Icon()));
  fullLock->object->SetActive(false);
  // Once a part is found, this picture gives way to the quarters still missing.
  allLocksBgr->object->SetActive(progress.IsLocked() && progress.parts == 0);
  DrawFrame(progress);
  DrawCounts(progress);

  const std::vector<engine::Rectangle*> locks = Locks();
  for (int32_t part = 0; part < std::ssize(locks); part++)
    locks[part]->object->SetActive(progress.IsLocked() && !progress.HasPart(part));
  linesParent->object->SetActive(!progress.IsLocked());
  partsBgr->object->SetActive(!progress.IsLocked());
  if (!progress.IsLocked()) DrawParts(progress);
}

// While the window fades, the cover lets through what lies behind it.
void ItemPickPlant::ShowCoverOnly() {
  // Hides the children except the cover itself.
  for (engine::Transform* child : rectTransform->Children())
    child->object->SetActive(child->object == fullLock->object);
  border->color.a = 0;
}

void ItemPickPlant::DrawFrame(const PlantProgress& progress) {
  const ReferencePlants* tables = dataPlants_->Reference();
  border->color = ColorOf(tables->plantLevelsColorsBorder, progress.level);
  inner->color = ColorOf(tables->plantLevelsColors, progress.level);
  // When the plant is completed, DrawParts makes cells and lines transparent, and this background
  // shows through as one area in the level's colour. Until then it is black behind them.
  partsBgr->color =
      progress.IsCompleted() ? ColorOf(tables->plantLevelsColors, progress.level) : engine::Color::Black();
}

void ItemPickPlant::DrawCounts(const PlantProgress& progress) {
  const int32_t found = progress.FoundCount();
  // Three parts of nine read "3/9"; without a find the label stays blank.
  countText->SetText(found == 0 ? "" : std::to_string(found) + "/" + std::to_string(progress.partsCount));
  const bool hasBonus = progress.level > 0;
  profitBonus->object->SetActive(hasBonus);
  // The table holds fractions: 0.25 is passed on as 25 and gets a percent sign. At level 0 the
  // table isn't read at all.
  const double bonus = hasBonus ? dataPlants_->Reference()->plantLevelsProfitBonuses.at(progress.level) : 0;
  profitBonusText->SetText(hasBonus ? "+" + ExtensionMethods::ToFormatNumberFarm(bonus * 100, 3) + "%" : "");
}

void ItemPickPlant::DrawParts(const PlantProgress& progress) {
  // The count has to be a square number for the cells to fill the square: nine parts make three
  // columns.
  const auto columns = static_cast<int32_t>(std::sqrt(progress.partsCount));
  // Cells are built anew only when their number changes; otherwise those already there are reused.
  if (std::ssize(parts_) != progress.partsCount) MakeParts(columns, progress.partsCount);

  const float alpha = progress.IsCompleted() ? 0 : 1;
  const std::vector<engine::Color>& colors = dataPlants_->Reference()->plantLevelsColors;
  for (int32_t part = 0; part < std::ssize(parts_); part++) {
    // A found part already wears the colour of the next level. At level 1, found cells take colour
    // 2 and the others colour 1.
    const int32_t level = progress.level + (progress.HasPart(part) ? 1 : 0);
    parts_[part]->object->Get<engine::Image>()->color = ColorOf(colors, level).WithAlpha(alpha);
  }
  for (engine::Rectangle* line : lines_) line->object->Get<engine::Image>()->color.a = alpha;
}

void ItemPickPlant::MakeParts(int32_t columns, int32_t count) {
  // The exchange empties the member first, so parts_ doesn't keep cells that are being destroyed.
  for (engine::Rectangle* part : std::exchange(parts_, {})) engine::Scenes::Destroy(part->object);
  // There is a gap on both outer sides too, hence one more gap than columns. A width of 200 with
  // three columns gives (200 - 8) / 3 = 64.
  const float cell =
      (bgrPartsParent->Width() - gap * static_cast<float>(columns + 1)) / static_cast<float>(columns);
  const float scale = page_ == Page::Crops ? cropsScale : 1;
  for (int32_t i = 0; i < count; i++) {
    engine::Rectangle* part = engine::Instantiate(partBgr, bgrPartsParent.Get());
    part->object->name = "Bgr_" + std::to_string(i);
    part->object->SetActive(true);
    // Cells are numbered row by row: with three columns, part 5 stands in column 2 of row 1, both
    // counted from 0.
    part->SetAnchoredPosition({ExtensionMethods::GetCenteredItemPos(columns, i % columns, cell, gap),
                               ExtensionMethods::GetCenteredItemPos(columns, i / columns, cell, gap)});
    part->SetLocalScale({scale, scale, 1});
    // Dividing by the scale cancels it: on the crops page a cell of 70 is sized 100 and shown at
    // 0.7, so it takes up the same room.
    part->SetSizeDelta({cell / scale, cell / scale});
    parts_.push_back(part);
  }
  MakeLines(columns, cell);
}

void ItemPickPlant::MakeLines(int32_t columns, float cell) {
  for (engine::Rectangle* line : std::exchange(lines_, {})) engine::Scenes::Destroy(line->object);
  const float length = cell * static_cast<float>(columns);
  const auto make = [&](engine::Rectangle* original, const char* name, int32_t i,
                        const engine::Vector2& place, const engine::Vector2& size) {
    engine::Rectangle* line = engine::Instantiate(original, linesParent.Get());
    line->object->name = name + std::to_string(i);
    line->object->SetActive(true);
    line->SetAnchoredPosition(place);
    line->SetSizeDelta(size);
    lines_.push_back(line);
  };
  for (int32_t i = 1; i < columns; i++) {
    // Here the roles are swapped: the items are lines as wide as a gap, and the cells are the
    // spaces between them. Three columns have four such lines; the loop skips 0 and 3, the outer
    // edges, and leaves two in each direction.
    const float place = ExtensionMethods::GetCenteredItemPos(columns + 1, i, gap, cell);
    make(lineV, "LineV_", i, {place, 0}, {gap, length});
    make(lineH, "LineH_", i, {0, place}, {length, gap});
  }
}

// Registers the public references under their own names; none of them is assigned by the card
// itself.
void ItemPickPlant::Describe(engine::Type& type) {
  type.Field("icon", &ItemPickPlant::icon);
  type.Field("inner", &ItemPickPlant::inner);
  type.Field("border", &ItemPickPlant::border);
  type.Field("button", &ItemPickPlant::button);
  type.Field("fullLock", &ItemPickPlant::fullLock);
  type.Field("fullLockText", &ItemPickPlant::fullLockText);
  type.Field("allLocksBgr", &ItemPickPlant::allLocksBgr);
  type.Field("lockTL", &ItemPickPlant::lockTL);
  type.Field("lockTR", &ItemPickPlant::lockTR);
  type.Field("lockBL", &ItemPickPlant::lockBL);
  type.Field("lockBR", &ItemPickPlant::lockBR);
  type.Field("partsBgr", &ItemPickPlant::partsBgr);
  type.Field("bgrPartsParent", &ItemPickPlant::bgrPartsParent);
  type.Field("partBgr", &ItemPickPlant::partBgr);
  type.Field("linesParent", &ItemPickPlant::linesParent);
  type.Field("lineV", &ItemPickPlant::lineV);
  type.Field("lineH", &ItemPickPlant::lineH);
  type.Field("duplicateNotifier", &ItemPickPlant::duplicateNotifier);
  type.Field("profitBonus", &ItemPickPlant::profitBonus);
  type.Field("profitBonusText", &ItemPickPlant::profitBonusText);
  type.Field("countText", &ItemPickPlant::countText);
}
ENGINE_TYPE(ItemPickPlant)

}  // namespace Morvik
