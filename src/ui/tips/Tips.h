#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/messages/Sender.h"
#include "core/services/IStatic.h"
#include "core/services/StaticType.h"
#include "engine/objects/Map.h"
#include "engine/scene/Component.h"
#include "ui/tips/ITips.h"

namespace Morvik {

class TipEntity;

// Answers GetTip with SendTip and a random tip. It doesn't register itself: messages are the way to it.
class Tips : public engine::Component, public Sender, public virtual IStatic, public virtual ITips {
 public:
  std::string TipEntitiesPath = "Entities/Tips";
  std::vector<Ref<TipEntity>> tips;                    // all of that folder, from its start on
  engine::Map<int32_t, Ref<TipEntity>> tipDictionary;  // the first of each id, of those that have a type

  ITipEntity* GetTip() override;
  std::string GetTipText() override;
  void Reaction(Message message, const Params& parameters) override;

  bool IsEmpty() override { return false; }
  Morvik::StaticType StaticType() override { return StaticType::Tips; }
  void SaveInstance() override;
  void DeleteInstance() override;
  std::string Description() override;
  void SetDescription(const std::string&) override {}

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
