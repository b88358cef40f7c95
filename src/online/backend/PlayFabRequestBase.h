#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/objects/Dictionary.h"
#include "engine/objects/Event.h"
#include "engine/objects/Log.h"
#include "engine/outside/backend/Backend.h"
#include "engine/scene/Routine.h"
#include "online/backend/IServerRequest.h"

namespace Morvik {

class DataString;
class IPlayer;
class ProfileBase;

// Base of every request to the backend. Its Do calls this one's, sends one operation, and ends in OnSuccess
// or OnFailure; the same object may be sent again. It lives for as long as it waits for an answer.
//
//   void PlayfabGetCatalogItemsRequest::Do() {
//     PlayFabRequestBase::Do();
//     Backend().GetCatalog(MyAuthenticationContext(), {this, &PlayfabGetCatalogItemsRequest::OnResult},
//     Failure());
//   }
class PlayFabRequestBase : public engine::Object, public virtual IServerRequest {
 public:
  int32_t RequestTries = 10;  // left; counted by who repeats it
  float RequestTime = 0;      // seconds between the sends of a periodic one
  engine::Event<bool> OnComplete;
  bool InProcess = false;
  bool IsError = false;
  // Its last failure lies with the backend. Else the client has decided so itself.
  bool IsBackendsFault = false;

  std::string ToString() override;
  virtual std::string RequestName() { return ""; }
  // No call that changes what the player owns was made or has waited since Do. Otherwise the answer is out of
  // date, and must not reach his records.
  bool IsUpToDate() const;
  // Its place in a list of the start-up.
  virtual int32_t Index() { return index_; }
  virtual void SetIndex(int32_t index) { index_ = index; }
  virtual void DoDelayed(float seconds);
  virtual void Do();
  virtual void OnSuccess();
  // Without an error, the client has decided so itself, and nothing is logged.
  virtual void OnFailure(const engine::BackendError* error);

  // What all requests of a client share. The ids are empty until the backend has named them.
  static const std::string& MyPlayFabId() { return Shared().session.playerId; }
  static const std::string& MyTitleId() { return Shared().titleId; }
  static const engine::BackendSession& MyAuthenticationContext() { return Shared().session; }
  // By which the backend dates what players do. The device's own clock may be wrong.
  static double BackendTime();
  // The catalogue by item id, and what the records were given of each item.
  static engine::Map<std::string, engine::CatalogItem>& Items() { return Shared().items; }
  static engine::Map<std::string, Ref<Dictionary>>& ItemsData() { return Shared().itemsData; }

  static engine::Backend& Backend();
  // None in a game that has no players.
  static IPlayer* MyPlayer();
  // The profile as the keeper of the device's files.
  static ProfileBase* DeviceProfile();
  // He is in a match whose result he hasn't seen yet.
  static bool IsInMatch();
  // Whether a change of his records that happens now is the player's doing. Else it comes from the backend,
  // from the start of the game, or from a timer that ends while he is away.
  static bool IsPlayerActing();
  // The start-up has ended.
  static void StartCountingChanges();
  // The game is minimised, or comes back.
  static void NoteAbsence();
  // He has minimised the game, and hasn't touched it since; or he is being told that he has played elsewhere.
  static bool IsAbsent();
  // Runs what changes records without the player's doing. An error names the source.
  template <class Function>
  static void Uncounted(engine::Object* source, Function write) {
    Shared().isImposing = true;
    engine::Log::Guard(source, write);
    Shared().isImposing = false;
  }

 protected:
  struct SharedState {
    engine::BackendSession session;
    bool isNewAccount = false, isOutdated = false;  // as the login has said
    bool isRecovered = false;                       // the backend has taken the device's money and items
    std::string titleId;
    double clockAhead = 0;  // seconds from the backend's time to the device's
    engine::Map<std::string, engine::CatalogItem> items;
    engine::Map<std::string, Ref<Dictionary>> itemsData;
    bool hasCatalog = false;
    // Until the start-up has decided between the device's records and the server's copy of them.
    bool mayLoadCopy = true;
    engine::Event<> copyLoaded;
    std::optional<double> loadedAt, absentUntil;  // real time
    bool isImposing = false;
  };
  static SharedState& Shared();

  // The two callbacks of an operation that only end the request.
  engine::Backend::OnResult<engine::Done> Success();
  engine::Backend::OnError Failure();
  // For logs; "NULL" before the catalogue has come.
  static std::string CatalogSize() { return Shared().hasCatalog ? std::to_string(Items().size()) : "NULL"; }
  // IServer::DebugEnabled.
  static bool IsDebug();
  // Runs it in the place of the one that runs under the key.
  static void StartRoutine(engine::Object* key, Routine routine);

  // Writes something of which the backend is the authority into the records: now, and once more if the
  // server's copy of them, which may be older, is still to be loaded.
  template <class Function>
  void Impose(Function write) {
    if (Shared().mayLoadCopy) Shared().copyLoaded.Add(this, write);
    Uncounted(this, write);
  }

  // Whether the title accepts this version of the client. If not, the player is sent to the update and the
  // request fails.
  bool ProcessTitleData(const engine::TextMap& data);
  // Takes over the linked sign-ins and the name. From then on a change of the name goes to the backend.
  bool ProcessAccountInfo(const engine::AccountInfo& account);
  void OnLoginChanged();
  void OnSetNameSuccess(const std::string& name) { displayName = name; }
  void OnFailureChangeLogin(const engine::BackendError& error);

  std::string displayName;
  Link<DataString> dataLogin;

 private:
  Routine DoAfter(float seconds);

  int32_t index_ = 0;
  int64_t callNumber_ = 0;
};

}  // namespace Morvik
