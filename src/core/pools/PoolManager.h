#pragma once

#include <deque>
#include <string>
#include <unordered_map>

#include "core/pools/IPool.h"
#include "core/services/StaticBehaviour.h"

namespace Morvik {

// Hands out parked objects in the order in which they came. One that was parked twice is handed out twice.
class PoolManager : public StaticBehaviour, public virtual IPool {
 public:
  // Objects are parked below it, and stay there until their taker moves them; none: below the manager.
  Ref<engine::Transform> pool;

  Morvik::StaticType StaticType() override { return StaticType::Pool; }

  engine::Object* DoGet(const std::string& key, engine::Component* prefab) override;
  engine::Object* DoGet(const std::string& key, const std::type_info& type, const std::string& path) override;
  void PutIntoPool(const std::string& key, engine::Component* component) override;

  static void Describe(engine::Type& type);

 private:
  engine::Component* Take(const std::string& key);

  std::unordered_map<std::string, std::deque<Link<engine::Component>>> poolDictionary_;
};

}  // namespace Morvik
