#pragma once

#include <cstdint>
#include <vector>

#include "ui/views/UTView.h"
#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

class DataFarm;
class ItemPopup;

// Toasts in three lanes, and the banner of a new level. All are shown at once: in a lane, the new one pushes
// the old one out.
class WindowPopups : public Window {
 public:
  Ref<UTView> viewLevelUp;
  Ref<engine::TextGraphic> textLevelUp;
  Ref<engine::TextGraphic> valueLevelUp;
  int32_t soundPopup = -1;
  int32_t soundLevelUp = -1;

  void Reaction(Message message, const Params& parameters) override;
  // A PopupType and what it needs.
  void NewPopup(const Params& parameters);
  const std::vector<Ref<ItemPopup>>& Items() const { return items_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  DataFarm* Farm();
  // The sun hurries all tweens, but nobody reads faster. The delays already have the given factor; returns
  // the one that they have now.
  float FitStay(UTAnimation* visit, float factor);
  void OnPopupEnd(UTView* view, UIAnimationEvent event);
  void ShowLevelUp();

  int64_t rewardedLevel_ = 0;          // the ranks below it are paid; 0 before the first page
  float levelUpStay_ = 1;              // the factor of its delays
  int32_t popupsHelper_ = 0;           // toasts since the screen was last empty
  std::vector<Ref<ItemPopup>> items_;  // the oldest first
  Link<DataFarm> farm_;
};

}  // namespace Morvik
