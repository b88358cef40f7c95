#pragma once

#include <string>
#include <vector>

#include "data/references/ReferenceType.h"
#include "engine/objects/Type.h"
#include "engine/outside/backend/BackendResults.h"
#include "engine/scene/Routine.h"

namespace Morvik {

class DataCollection;

// Keeps the backend's copy of one collection of the player up to date. What several have to send at the same
// time goes in one request.
class ReferenceSender : public engine::Object {
 public:
  using Senders = std::vector<Ref<ReferenceSender>>;

  std::string id;  // the collection's key in the profile
  ReferenceType type = ReferenceType::None;
  float saveTimer = 10;  // seconds between two looks for a change

  const std::string& Id() const { return id; }
  // Notes the changes of its collection from now on, and sends none yet.
  void Watch();
  // Begins to send them, together with what the others of the list have by then, to the account that is
  // logged in now and to no other.
  void Attach(const Senders& all);
  void SetChanged() { changed_ = true; }
  bool IsChanged() const { return changed_; }
  // In one request: those that have something to send, or all that are attached.
  static void SendChanged(const Senders& senders);
  static void Send(const Senders& senders);
  // Their collections as they are now, in the form in which the backend keeps them.
  static engine::TextMap RecordsOf(const Senders& senders);

  static void Describe(engine::Type& type);

 private:
  void OnChange();
  Routine SendChanges(Senders all);
  void OnChangeCollection(engine::TextMap& upload);

  Link<DataCollection> collection_;
  std::string playerId_;
  bool changed_ = false;
};

}  // namespace Morvik
