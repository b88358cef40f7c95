/*
 * Holds the texts and the two box references from which the window is filled anew at each showing.
 */
#pragma once

#include <vector>

#include "data/references/ReferenceGetter.h"
#include "projects/farm/board/WindowFarm.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

// The odds of the two boxes: a row for each rarity.
class WindowLootBoxesInfo : public WindowFarm {
 public:
  using Texts = std::vector<Ref<engine::TextGraphic>>;

  // In all four lists the index is the number of the rarity, so the order of the entries matters.
  Texts commonTexts;
  Texts goldenTexts;
  Texts commonValues;
  Texts goldenValues;
  ReferenceGetter lootBoxCommon;
  ReferenceGetter lootBoxGolden;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;

 private:
  void ShowNames(const Texts& texts);
  void ShowOdds(const Texts& texts, ReferenceGetter& box);
};

}  // namespace Morvik
