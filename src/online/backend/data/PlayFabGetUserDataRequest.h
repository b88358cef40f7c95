#pragma once

#include <optional>
#include <set>
#include <string>
#include <vector>

#include "core/messages/ISubscriber.h"
#include "engine/outside/backend/ChangeCounts.h"
#include "online/backend/PlayFabRequestBase.h"
#include "online/backend/data/ReferenceSender.h"

namespace Morvik {

// Reads the player's data at the start and decides whose records hold:
//
//   a new account                           the device's are uploaded
//   an account that this device knows       the device's stay, as far as it has really kept them. If only the
//                                           server's copy has changes that the other lacks, that is loaded;
//                                           if both have some, the player chooses which of them to give up
//   another, and no progress on the device  the server's copy is loaded
//   another, and progress on both sides     the player chooses, on the page ServerData; what he leaves gets
//   an
//                                           account of its own, among those of this device
//
// Only then do the senders begin.
class PlayFabGetUserDataRequest : public PlayFabRequestBase, public virtual ISubscriber {
 public:
  explicit PlayFabGetUserDataRequest(std::vector<Ref<ReferenceSender>> senders);

  std::string ToString() override;
  std::string RequestName() override { return "GetUserData"; }
  std::string Description() override { return "GetUserData"; }
  void SetDescription(const std::string&) override;
  void Do() override;
  // Hears the player's choice.
  void Reaction(Message message, const Params& parameters) override;

  // The request succeeds as soon as the decision is carried out.
  bool ProcessUserData(const engine::TextMap& dict);
  // Sets the resource to the number that stands under its id, if anything does.
  static void CheckAndSetRes(const std::string& refId, const engine::TextMap& dict);
  // Takes over the blueprints and workshop slots, if the data has them.
  static void ApplyWorkshop(const engine::TextMap& dict);
  // Uploads the whole profile, again and again until that succeeds.
  void UpdateFull();
  void GetLocal() { UpdateFull(); }
  // Loads the server's copy.
  void GetServer();
  void Attach();

 private:
  void OnResult(const engine::TextMap& data);
  void ApplyBackendEntries(const engine::TextMap& dict);
  bool HoldsProgress(const engine::TextMap& dict) const;
  bool HasPlayed() const;
  void ReturnToAccount(const engine::TextMap& dict);
  // The device's records and the server's copy are two of this account.
  bool AreOfOneAccount() const;
  void AskPlayer();
  void ShowChoice(Dictionary* server, Dictionary* device, const std::string& text);
  // Makes an account for them, and stays in this one.
  void KeepBeside(const engine::TextMap& records, const engine::Event<>& done);
  void KeepOwnRecords();
  void OnUpdateFullSuccess(const engine::Done&);
  void OnUpdateFullError(const engine::BackendError& error);
  Routine UpdateFullLater();
  Routine LoadCopy();
  // That the device's records have, once the decision is carried out.
  engine::ChangeCounts KnownChanges() const;
  void Finish();

  const std::vector<Ref<ReferenceSender>> senders_;
  std::vector<std::string> keys_;
  // The collections with progress that the account may lack, before the backend has written into them.
  std::set<ReferenceType> played_;
  // Of the device's records, as the login has found them.
  Ref<Dictionary> summary_;
  // The entries of the reply: objects as dictionaries, all others as texts.
  Ref<Dictionary> profile_ = New<Dictionary>();
  std::optional<engine::TextMap> res_;
  engine::ChangeCounts changes_;  // of the server's copy, and the player's choice between the two
  bool isAsking_ = false;
  bool isFinished_ = false;
};

}  // namespace Morvik
