#pragma once

#include <cstdint>
#include <vector>

#include "projects/farm/board/PlantProgress.h"
#include "ui/lists/IUIItemRect.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/pages/Page.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataPlant;
class DataPlants;
class DataSlotFarm;
class FoundPart;

// A plant as a card: its level, the parts that were found of the next one, and what it adds to the income. On
// the page that picks a plant for a plot, a tap plants it.
class ItemPickPlant : public ListItem, public virtual IUIItemRect {
 public:
  Ref<engine::Image> icon;
  Ref<engine::Image> inner;
  Ref<engine::Image> border;
  Ref<engine::Button> button;
  // Over a card without a plant.
  Ref<engine::Rectangle> fullLock;
  Ref<engine::TextGraphic> fullLockText;
  // Over a locked plant: one for all until a part is found, and a quarter for each part.
  Ref<engine::Image> allLocksBgr;
  Ref<engine::Rectangle> lockTL, lockTR, lockBL, lockBR;
  // The parts of an unlocked one: cells in a square, with lines between them.
  Ref<engine::Image> partsBgr;
  Ref<engine::Rectangle> bgrPartsParent;
  Ref<engine::Rectangle> partBgr;
  Ref<engine::Rectangle> linesParent;
  Ref<engine::Rectangle> lineV, lineH;
  Ref<engine::Image> duplicateNotifier;  // flies to the part that was found
  Ref<engine::Rectangle> profitBonus;
  Ref<engine::TextGraphic> profitBonusText;
  Ref<engine::TextGraphic> countText;

  // Takes a Page and, unless the card is empty, the DataPlant. For picking, also the DataSlotFarm and the
  // size of the card; after a box was opened, the FoundPart.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemPickPlant; }
  int32_t ID() override { return 0; }
  void SetID(int32_t) override {}
  engine::Rectangle* Rect() override { return rectTransform; }
  void DestroySelf() override;
  void UpdateUI();
  void OnClick();

  static void Describe(engine::Type& type);

 private:
  void Draw(const PlantProgress& progress);
  void ShowCoverOnly();
  void DrawFrame(const PlantProgress& progress);
  void DrawCounts(const PlantProgress& progress);
  void DrawParts(const PlantProgress& progress);
  void MakeParts(int32_t columns, int32_t count);
  void MakeLines(int32_t columns, float cell);
  std::vector<engine::Rectangle*> Locks() const;

  Routine Reveal(Ref<FoundPart> found);
  void RaiseMarker();
  void BreakLock(engine::Rectangle* lock);

  Link<DataPlant> dataPlant_;
  Link<DataPlants> dataPlants_;
  Link<DataSlotFarm> dataSlot_;
  Page page_ = Page::None;
  std::vector<Ref<engine::Rectangle>> parts_;
  std::vector<Ref<engine::Rectangle>> lines_;
};

}  // namespace Morvik
