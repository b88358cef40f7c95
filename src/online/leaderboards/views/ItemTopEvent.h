/*
 * Declares a reusable leaderboard row whose references are filled in through Describe and whose
 * contents come from UpdateData. A list creates it through Initialize, while an owner with a fixed
 * row can call UpdateData itself.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "ui/displays/TeamState.h"
#include "ui/lists/IUIItemRect.h"
#include "ui/lists/IUIItemView.h"
#include "ui/lists/ListItem.h"
#include "ui/views/UTView.h"

namespace engine {
class Image;
class Rectangle;
class Sprite;
class TextGraphic;
class Type;
}  // namespace engine

namespace Morvik {

class ColorGetter;
class DataMember;
class ImageColorSwitcher;

// A row of a PanelTop. It takes the member, the team and its index.
class ItemTopEvent : public ListItem, public virtual IUIItemView, public virtual IUIItemRect {
 public:
  std::vector<Ref<ImageColorSwitcher>> colorSwitches;
  // Given to TeamState::Paint along with the team, for colorSwitches and colorMyItem alike.
  std::vector<TeamState> teamStates;
  Ref<engine::Image> imageBG, iconBGMy, iconBorder;
  Ref<engine::Sprite> spriteOddBG, spriteEvenBG, spritePlacedBG;
  // Painted only if the member is the player.
  Ref<ImageColorSwitcher> colorMyItem;
  // For the zero-based places 0, 1 and 2, in this order.
  Ref<ColorGetter> colorTopFirst, colorTopSecond, colorTopThird;
  // The gray one is for the border of other players' rows. Without colorScore the caption keeps
  // the text's colour.
  Ref<ColorGetter> colorNameNormal, colorNameMy, colorNameGray, colorScore;
  Ref<engine::TextGraphic> textPlayerName, textPlayerPosition, textPlayerPoints;
  // A translation key, not the text shown.
  std::string stringScoriesKey = "label_score";
  Ref<UTView> view;

  int32_t ID() override { return object->id; }
  UTView* View() override { return view; }
  // Throws NotImplemented.
  engine::Rectangle* Rect() override;
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemTopEvent; }
  // Without a member the row hides.
  void UpdateData(DataMember* member, int32_t team, int32_t index);

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenEnabled() override;

 private:
  void DrawTexts(DataMember* member);
  void DrawBackground(int64_t place);
};

}  // namespace Morvik
