#pragma once

#include <string>

#include "projects/crowd/screens/hud/ScreenPointer.h"
#include "ui/views/UTView.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class PlayerCrowd;
class SoundGetter;

// The label over a crowd: its name, its strength and its rank. It gets the crowd.
class ItemContextPlayer : public ScreenPointer {
 public:
  Ref<engine::TextGraphic> nick;    // only while the crowd is in sight; the player's own one always
  Ref<engine::TextGraphic> people;  // how many decide a fight
  Ref<engine::TextGraphic> count;   // its strength, if it shall be here and not only in the ranking
  // In the colour of the crowd.
  Ref<engine::Image> pointsBG;
  Ref<engine::Image> directionalArrow;
  Ref<engine::Image> rankIcon;
  std::string softResId = "resources.soft";  // the coin that a crowd drops when the player kills it
  Ref<engine::Rectangle> maxUnitsPlace;      // marks a full crowd
  Ref<SoundGetter> maxUnitsSound;            // when the player's is
  Ref<engine::Rectangle> dangerPlace;        // marks a crowd that would win a fight with the player's
  Ref<engine::Rectangle> preyPlace;          // marks one that is worth a fight
  Ref<engine::Rectangle> costlyPlace;        // marks one that would cost too many people
  Ref<engine::Rectangle> evenPlace;          // marks one that is nearly as large as the player's
  Ref<engine::Rectangle> shieldPlace;        // marks one that nobody can fight now, in place of these
  Ref<engine::Rectangle> alarmPlace;         // glows while such a crowd is near
  float sizeOfAlarm = 1;                     // instead of that at the edge
  Ref<SoundGetter> alarmSound;               // when it comes near
  Ref<UTView> view;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemContextPlayer; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenDisabled() override;
  void EachFrame() override;
  engine::Vector2 Room() const override;
  bool IsSlight() const override { return isFar_; }
  bool IsOwn() const override;
  float SizeAtEdge() const override;

 private:
  bool HasName() const;
  void StackSigns();
  void PlaceArrow();
  void OnChange();
  void ShowFull();
  void LetBonusThrough();
  void ShowStakes();
  void ShowAlarm(bool isNear);
  void OnViewComplete(UTView* completed, UIAnimationEvent event);

  Ref<PlayerCrowd> player_;
  bool wasFull_ = false;
  bool isPrey_ = false;
  bool isNearDanger_ = false;
  bool isFar_ = false;  // and out of sight
};

}  // namespace Morvik
