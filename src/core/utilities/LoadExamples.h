#pragma once

#include <string>

#include "core/services/BehaviourBase.h"

namespace Morvik {

// Lets a button open another scene.
class LoadExamples : public BehaviourBase {
 public:
  void LoadExample(const std::string& level) { engine::Client::Current().scenes.Load(level); }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
