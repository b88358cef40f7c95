#pragma once

#include <string>
#include <vector>

#include "core/messages/ISubscriber.h"
#include "online/backend/data/ReferenceSender.h"
#include "online/login/requests/PlayFabBindRequestBase.h"

namespace Morvik {

// Finds the account for a way to sign in that the player has picked, so that none of his gets lost:
//
//   a sign-in that nobody has used yet        is linked to the account that this device plays
//   one that belongs to another account       he chooses between the two, on the page ServerData
//   the guest                                 he chooses among the device's accounts, if there are several
//
// The device keeps a way into each of them. What it has of the account that he leaves is uploaded there
// first; if he has played that one on another device too, he stays there, to choose between the two copies.
// After its success, the next login by LoginType leads to the account.
class ChooseAccountRequest : public PlayFabBindRequestBase, public virtual ISubscriber {
 public:
  using Senders = std::vector<Ref<ReferenceSender>>;

  ChooseAccountRequest(StaticType authSystem, Senders senders)
      : PlayFabBindRequestBase(authSystem), senders_(std::move(senders)) {}

  StaticType LoginType() const { return loginType_; }
  // Whether it is the one that this client is logged in to.
  bool IsCurrent() const { return chosen_.playerId == MyPlayFabId(); }
  // It has failed only because the backend couldn't be reached.
  bool IsUnreachable() const { return isUnreachable_; }

  std::string RequestName() override { return "ChooseAccount"; }
  std::string Description() override { return "ChooseAccount"; }
  void SetDescription(const std::string&) override {}
  void Do() override;
  void SendToServer() override;
  void OnSuccess() override;
  void OnFailure(const engine::BackendError* error) override;
  // Hears the player's choice.
  void Reaction(Message message, const Params& parameters) override;

  // Whether the player has chosen this account over the one whose records the device has.
  static bool HasChosen(const std::string& account);

 private:
  struct Option {
    engine::BackendSession session;
    engine::TextMap data;  // some of the account's
    Ref<Dictionary> summary;
  };

  void OnFound();
  void ReadOptions();
  void AskPlayer();
  void Choose(const engine::BackendSession& account);
  void KeepRecords();
  void MakeCurrent();

  const Senders senders_;
  std::vector<Option> options_;  // the current account first
  engine::BackendSession chosen_;
  StaticType loginType_ = authSystem;
  bool isAsking_ = false;
  bool isLinked_ = false;  // the sign-in, to the account that he plays
  bool isUnreachable_ = false;
};

}  // namespace Morvik
