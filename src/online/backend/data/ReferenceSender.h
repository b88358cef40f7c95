#pragma once

#include <string>

#include "data/references/ReferenceType.h"
#include "engine/objects/Type.h"
#include "engine/outside/backend/BackendResults.h"
#include "engine/scene/Routine.h"

namespace Morvik {

class DataCollection;

// Keeps the backend's copy of one collection of the player up to date.
class ReferenceSender : public engine::Object {
 public:
  std::string id;  // the collection's key in the profile
  ReferenceType type = ReferenceType::None;
  float saveTimer = 10;  // seconds between two looks for a change

  const std::string& Id() const { return id; }
  // Notes the changes of its collection from now on, and sends none yet.
  void Watch();
  // Begins to send them, to the account that is logged in now and to no other.
  void Attach();
  void SetChanged() { changed_ = true; }
  // It has something to send: a change, or that the device has failed to save what was sent.
  bool IsChanged() const;
  // Changed or not; nothing before it is attached.
  void Send();
  void OnChangeCollection(const std::string& key, DataCollection* collection);

  static void Describe(engine::Type& type);

 private:
  Routine SendChanges();
  void OnError(const engine::BackendError& error);

  Link<DataCollection> collection_;
  std::string playerId_;
  bool changed_ = false;
  bool isMarked_ = false;  // the last upload carried the UnsavedMark
};

}  // namespace Morvik
