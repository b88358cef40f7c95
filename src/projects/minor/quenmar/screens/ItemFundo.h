#pragma once

#include <vector>

#include "engine/maths/Color.h"
#include "engine/maths/Vector2.h"
#include "engine/objects/Enum.h"
#include "projects/minor/textbox/ItemQuenmar.h"
#include "ui/lists/UIItemType.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace Morvik::UI::QUENMAR {

// A picture that is drawn anew each time: a grid of coloured pieces that covers more than the item, and soft
// spots before and behind it. The grid grows by one row a frame.
class ItemFundo : public ItemQuenmar {
 public:
  ENGINE_MEMBER_ENUM(Mode, int32_t, Empty = 0, Square = 1, Border = 2, Wires = 3)

  Ref<engine::Rectangle> squaresParent;
  Ref<engine::Rectangle> gradientBackParent, gradientFrontParent;  // of the small spots
  Ref<engine::Rectangle> gradientParent;                           // of the large ones; takes the given size
  Ref<engine::Image> gradientPrefab, gradientPrefabSmall;
  Ref<engine::Image> baseSquarePrefab;
  engine::Vector2 baseSize{100, 100};  // of a cell; drawn at the creation
  engine::Vector2 spacing;
  float colorVarianceValue = 0.1f;
  int32_t colorVarianceCount = 2;  // colours beside the one between the main and the background colour
  Mode mode = Mode::Square;

  // The first UTParams may hold a Mode, and "CustomSize", whose x is the width of a stroke, "ColorBgr",
  // "ColorMain", "ColorGradBack" and "ColorGradFront".
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemFundo; }
  const std::vector<engine::Color>& Colors() const { return colors_; }
  const std::vector<Ref<engine::Image>>& Squares() const { return squares_; }

  static void Describe(engine::Type& type);

 protected:
  void Init() override;
  void RepeatedAction(int32_t counter, int32_t count, float interval) override;

 private:
  void MeasureGrid();
  void MixColors();
  void AddLargeSpots(const char* name, const engine::Color& color, bool isBehind);
  void AddSmallSpots(engine::Rectangle* parent, int32_t side, float alpha);
  void AddPiece(const engine::Vector2& size, const engine::Vector2& place, float turn = 0);

  std::vector<engine::Color> colors_;
  int32_t columns_ = 0, rows_ = 0;
  engine::Vector2 startFrom_;
  std::vector<Ref<engine::Image>> squares_;
  int32_t minSide_ = 0, maxSide_ = 0, width_ = 0, height_ = 0;
  engine::Color colorBgr_ = engine::Color::White(), colorGradBack_ = colorBgr_, colorGradFront_ = colorBgr_,
                colorMain_ = colorBgr_;
  engine::Vector2 customSize_;
  Ref<engine::Sprite> sprite_;
};

}  // namespace Morvik::UI::QUENMAR
