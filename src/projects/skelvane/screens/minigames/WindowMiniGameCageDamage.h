#pragma once

#include <vector>

#include "engine/maths/Vector3.h"
#include "projects/skelvane/screens/minigames/ItemMiniGameButton.h"
#include "projects/skelvane/screens/minigames/WindowManagedAction.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"

namespace engine {
class Image;
class Rectangle;
class Sprite;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class IActor;
class IManagedActionObject;

// Played while the hunter carries a survivor to a cage: he taps the symbol on the ring that matches the one
// in its middle. Each match raises the cage's level, and the first mistake ends the game.
class WindowMiniGameCageDamage : public WindowManagedAction {
 public:
  Ref<engine::Rectangle> panel;  // follows the survivor
  Ref<UTView> viewPanel, viewResult;
  Ref<UTView> viewItems;  // the ring; its Custom1 holds a spin
  Ref<engine::Rectangle> itemsRoot;
  Ref<engine::Image> arrow;          // the symbol to find
  Ref<engine::TextGraphic> caption;  // the damage so far
  Ref<engine::Image> lockIcon;
  Ref<engine::TextGraphic> textLevel;
  std::vector<Ref<engine::Sprite>> icons;  // at least five

  // Unlike other windows it opens anew even while it is open.
  void Show(bool show, const Params& parameters = {}) override;
  // Takes a place on the ring.
  void OnItemClick(int32_t index);
  // The place on the ring of the symbol to find.
  int32_t RightPlace() const;

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;
  void AfterShow(const Params& parameters) override;
  void OnComplete(const std::vector<Ref<IActor>>& actors) override;
  void OnObjectStop(IManagedActionObject* obj, IActor* user) override;
  // The thing gives its result right after, and that closes the window.
  void OnTimeOut(IManagedActionObject*, IActor*) override {}
  void Success() override;
  void Failure() override;
  void Interruption() override;

 private:
  // The next turn: another symbol to find, and a ring that is shuffled and turned.
  void Rebuild();
  void ShowLevelAndClose();
  // A mistake has ended the game, and the window stays to show the level.
  bool AwaitsResult() const { return stopped && onScreen && !IsClosing(); }
  // The ring goes, but the window waits for the result.
  void AlphaWindow() { UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Close); }

  static constexpr int32_t targets = 5;
  const ItemMiniGameButton::Callback OnItemClickCallback{this, &WindowMiniGameCageDamage::OnItemClick};
  std::vector<Ref<engine::Sprite>> currentList;  // the symbols of this game
  std::vector<int32_t> spawnedIcons;             // for each place on the ring, an index into them
  int32_t currentIndex = 0;                      // of the one to find
  engine::Vector3 lastPos;
};

}  // namespace Morvik
