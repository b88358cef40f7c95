#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/maths/Color.h"
#include "engine/objects/Event.h"
#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"

namespace engine {
class Sprite;
}

namespace Morvik {

class IPayer;
class ReferenceName;
enum class ReferenceType : int32_t;

// Something that can be paid. A reward is a price too: to pay it grants it.
class IPrice : public virtual engine::Interface {
 public:
  // Windows don't show it.
  virtual bool Hidden() = 0;
  virtual void SetHidden(bool hidden) = 0;
  virtual int32_t Level() = 0;
  // As authored, before discounts and progressions.
  virtual double Amount() = 0;
  virtual void SetAmount(double amount) = 0;
  virtual std::string Id() = 0;
  // Shown on either side of the amount.
  virtual std::string TextRight() = 0;
  virtual std::string TextLeft() = 0;
  virtual void SetTextLeft(const std::string& text) = 0;
  virtual std::string Icon() = 0;
  virtual void SetIcon(const std::string& icon) = 0;
  // The record that pays or receives, and its type.
  virtual std::string ResourceId() = 0;
  virtual void SetResourceId(const std::string& id) = 0;
  virtual ReferenceType ResourceType() = 0;
  virtual void SetResourceType(ReferenceType type) = 0;
  // Of the amount's text.
  virtual engine::Color Color() = 0;
  virtual void SetColor(const engine::Color& color) = 0;
  virtual ReferenceName* ReferenceResource() = 0;
  // A text key, the name of an icon and the picture itself, each for a variant such as "name" or "full".
  virtual std::string GetString(const std::vector<std::string>& additionals) = 0;
  virtual std::string GetIcon(const std::vector<std::string>& additionals) = 0;
  virtual engine::Sprite* GetSprite(const std::vector<std::string>& additionals) = 0;
  // Checks, reports and performs. False when it can't be paid; then nothing has changed. The callback hears
  // whether it went well, which after an advert is later.
  virtual bool Pay(IPayer* payer, const engine::Event<bool>& callback, int64_t count) = 0;
  // The rewards for which it stands. None of them is granted yet.
  virtual std::vector<Ref<IPrice>> RewardResult(IPayer* payer, const engine::Event<bool>& callback,
                                                int64_t count) = 0;
  // Performs without a check.
  virtual void Do(IPayer* payer, const engine::Event<bool>& callback, int64_t count) = 0;
  virtual bool Check(IPayer* payer, int64_t count) = 0;
  virtual std::string GetAmountString(IPayer* payer) = 0;
  // What `count` of it cost now.
  virtual double GetAmount(IPayer* payer, int64_t count) = 0;
  // What the payer lacks; negative when there is more than enough.
  virtual double GetDelta(IPayer* payer) = 0;
  // How many the payer can afford.
  virtual int64_t GetMaximumCount(IPayer* payer) = 0;
  virtual IPrice* Clone() = 0;
};

}  // namespace Morvik
