#pragma once

#include <cstdint>

#include "projects/farm/board/WindowFarm.h"
#include "ui/views/UTView.h"

namespace engine {
class Image;
}

namespace Morvik {

// The menu at the right edge of the board. Its buttons come with the tutorial, and badges say where something
// is new.
class WindowTopRight : public WindowFarm {
 public:
  Ref<engine::Button> btnCrops, btnShop, btnDaily, btnQuests, btnChain, btnSettings;
  // Enable and Disable: they slide in and out. Custom1 of the chain: it calls.
  Ref<UTView> btnCropsView, btnShopView, btnDailyView, btnQuestsView, btnChainView, btnSettingsView;
  Ref<UTView> btnShopNotification, btnDailyNotification, btnChainNotification, btnQuestsNotification;
  Ref<engine::Image> cropsNotification;  // its first child shows the boxes to open
  int32_t soundNotification = -1;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void ShowByTutorial();
  void PlaceSettings(bool isMenuComplete);
  void OnStepCompleted(int64_t step);
  void ChangeMode(bool collects);
  void UpdateBoxes();
  // Badges. One that is up stays as it is.
  void Notify(bool& isUp, UTView* badge, float delay);
  void Pop(UTView* badge);
  void PopLater(UTView* badge, float delay);
  void Hide(bool& isUp, UTView* badge);
  void NotifyOfCompletedQuests();

  bool ntfShopActive_ = false;
  bool ntfDailyActive_ = false;
  bool ntfChainActive_ = false;
  bool ntfQuestsActive_ = false;
};

}  // namespace Morvik
