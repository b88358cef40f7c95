#pragma once

#include <cstdint>
#include <vector>

#include "core/messages/Message.h"
#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Group;
class Rectangle;
}  // namespace engine

namespace Morvik {

class ItemMessageButton;

// A button that unfolds the quick messages of the player's side, if there are any.
class PanelMessages : public BehaviourBase, public Subscriber {
 public:
  Ref<engine::Rectangle> panelButtons;              // the unfolded row
  Ref<engine::Button> missClickArea;                // a tap beside the row folds it
  std::vector<Ref<engine::Rectangle>> emojiPlaces;  // one for each record of the side, in their order
  Ref<engine::Button> openButton;
  bool hideButtonOnShow = false;
  Ref<engine::Group> canvasAlpha;
  Ref<UTView> viewButtonsPlace, viewOpenButton;

  void Reaction(Message message, const Params& parameters) override;

  // Unfolds or folds the row.
  void Show(bool open);
  bool IsUnfolded() const { return isUnfolded_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;

 private:
  void Unfold();
  void Fold();
  void UpdateItems();

  bool isUnfolded_ = false;
  int32_t lastTeam_ = -1;  // for which the buttons were made
  std::vector<Ref<ItemMessageButton>> messageItems_;
};

}  // namespace Morvik
