#pragma once

#include <string>

#include "core/messages/Message.h"
#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class IPlayer;

// Asks the player to accept or reject a request of another one. Its three messages all carry that player.
class PanelChooseRequest : public BehaviourBase, public Subscriber {
 public:
  static constexpr auto noMessage = static_cast<Message>(-1);

  Ref<engine::TextGraphic> textMessage;
  Ref<engine::Button> buttonAccept;
  Ref<engine::Button> buttonReject;
  std::string messageKey = "message_player_invite";  // {0} is the other's name
  Message messageOnAccept = noMessage;
  Message messageOnReject = noMessage;
  Message messageOnShow = noMessage;
  Ref<UTView> viewPanel;

  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return "[PanelFriendChooseRequest] " + object->name; }
  UTView* View() const { return viewPanel; }

  void UpdateItem();
  void Show(bool state);
  // The press of a button, then its answer.
  void TweenAcceptButton();
  void TweenRejectButton();
  void OnAccept() { Answer(messageOnAccept); }
  void OnReject() { Answer(messageOnReject); }

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;

 private:
  void Answer(Message message);
  void OnViewEnds(UTView* view, UIAnimationEvent event);

  Ref<IPlayer> friend_;
  bool isOpen_ = false;  // false as soon as it begins to close
};

}  // namespace Morvik
