#pragma once

#include "core/messages/Subscriber.h"
#include "screens/wallet/ItemSkelvane.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataResource;

// The counter of one resource. A click opens the page on which the player gets more of it.
class ItemResource : public ItemSkelvane, public Subscriber {
 public:
  Ref<engine::Image> image;
  Ref<engine::TextGraphic> value;
  Ref<engine::Button> button;  // hidden for a resource without a page
  Ref<engine::Button> buttonMain;
  int32_t soundButtonClick = 11;

  // Takes the DataResource, its index among its siblings, and how many digits are shown in full.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemResource; }
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;

 private:
  void OnChanged();
  void OnClickButton();

  Link<DataResource> resource_;
  int32_t formatDigitsCount_ = 0;
};

}  // namespace Morvik
