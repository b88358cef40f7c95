#pragma once

#include <cstdint>
#include <string>

#include "projects/farm/board/WindowFarm.h"
#include "ui/views/UTView.h"

namespace engine {
class Image;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class IRank;

// What the player has, along the top of the board. Whatever is earned flies to its counter.
class WindowResources : public WindowFarm {
 public:
  Ref<engine::TextGraphic> goldValue;
  Ref<engine::TextGraphic> ipsValue;  // income per second
  Ref<engine::TextGraphic> gemsValue;
  Ref<engine::TextGraphic> seedsValue;
  Ref<engine::TextGraphic> plantsValue;
  Ref<engine::TextGraphic> levelValue;
  Ref<engine::Image> levelBar;
  Ref<engine::Button> seedsButton;
  Ref<engine::Button> plantsButton;
  Ref<engine::Button> gemsButton;
  Ref<engine::Button> statButton;
  Ref<engine::Rectangle> IPSRect;
  Ref<engine::Rectangle> gemsHelp;
  Ref<engine::Rectangle> seedsHelp;
  Ref<engine::Rectangle> plantsHelp;
  Ref<engine::Image> goldIcon;                 // also the coins of the silo; below the next one
  Ref<engine::Rectangle> goldAnimationParent;  // coins and stars end in the middle of these two
  Ref<engine::Rectangle> expAnimationParent;
  Ref<engine::Image> seedTemplate;
  Ref<UTView> view;  // Custom1: gold has come. Custom2: experience
  int32_t soundMAC = -1;
  int32_t soundEAC = -1;
  std::string ipsLoc;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void ListenToData();
  void ShowByTutorial(int64_t step);
  void OpenUnlessBlocked(engine::Button* button, const Params& page);
  IRank* Rank();
  void UpdateLevel();
  void UpdateCounters();
  void UpdateIncome();

  void FlyCoin(engine::Image* coin);
  void FlyExperience(engine::Image* star);
  void FlySilo(engine::Rectangle* silo);
  void FlySiloCoin(engine::Rectangle* silo, int32_t index);
  void FlySeed();
  void Arrive(engine::Rectangle* picture, UIAnimationEvent pulse, int32_t sound);
  Routine ClearSiloAnimation();

  bool blockInput_ = false;
  Ref<engine::Rectangle> cart_;  // where seeds come from
  Ref<IRank> rank_;
};

}  // namespace Morvik
