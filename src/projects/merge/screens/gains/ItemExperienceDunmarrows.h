#pragma once

#include <string>
#include <vector>

#include "core/messages/Subscriber.h"
#include "ui/lists/ListItem.h"

namespace engine {
class Image;
class Slider;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataString;
class IRank;

// The player's level on the main page. After each merge a spark flies there and fills its bar. It is there at
// once when another page opens, as it would cross that.
class ItemExperienceDunmarrows : public ListItem, public Subscriber {
 public:
  Ref<engine::Image> icon;
  Ref<engine::TextGraphic> userLevelText;
  Ref<engine::TextGraphic> userName;
  Ref<engine::TextGraphic> expText;  // in place of the level
  Ref<engine::Slider> slider;
  Ref<engine::Image> fillExpImage;
  std::string dataUserNameStringId = "strings.login";
  int32_t expEffectId = 10;

  ItemExperienceDunmarrows() { SetID(-1); }

  // Takes a name for its object and a place among its siblings.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemExperience; }
  std::string Description() override { return "[ItemExpierence]"; }
  void SetDescription(const std::string&) override {}
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void UpdateInfo();
  void OnUpdateRank();
  void UpdateUserName();
  void PlayEffect(engine::Transform* target);
  void OnEndEffect(engine::Transform* effect);

  std::vector<Ref<engine::Transform>> flying_;
  Ref<IRank> rank_;
  Link<DataString> dataString_;
};

}  // namespace Morvik
