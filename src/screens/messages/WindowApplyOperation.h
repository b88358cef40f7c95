#pragma once

#include "screens/messages/ItemOperationType.h"
#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

class IShopEntity;
struct ShopOperation;

// Asks before an operation of the shop. Question and answer are both an ItemShopOperation: the first bool of
// the answer is true, its second says whether the player agreed. A second question replaces the first.
class WindowApplyOperation : public Window {
 public:
  Ref<engine::TextGraphic> captionTitle;
  Ref<engine::TextGraphic> captionText;

  void Reaction(Message message, const Params& parameters) override;
  void Show(bool show, const Params& parameters = {}) override;

  static void Describe(engine::Type& type);

 protected:
  // Escape answers no.
  void EachFrame() override;

 private:
  void Ask(const ShopOperation& question);
  void Answer(bool applied);

  ItemOperationType operationType_ = ItemOperationType::Unlock;
  Ref<IShopEntity> entity_;
};

}  // namespace Morvik
