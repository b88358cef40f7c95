#pragma once

#include "online/backend/cloud/CloudRules.h"

namespace Morvik {

// The asset "Backend/Rules" of the hunt, which also adds the functions that keep a player's progress.
class BackendRulesSkelvane : public BackendRules {
 public:
  // The blueprints and workshop slots that every player owns, by id, with their grades.
  engine::Map<std::string, int32_t> workshop;

  // The references container must have been created.
  void AddFunctions(engine::Backend& backend) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
