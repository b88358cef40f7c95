#pragma once

#include <string>

#include "core/messages/Sender.h"
#include "core/services/IStatic.h"
#include "core/services/StaticType.h"
#include "engine/objects/Cast.h"
#include "engine/objects/Map.h"
#include "engine/objects/Ref.h"

namespace Morvik {

// The services of a client by their keys, one for each. Its own subscribers hear StaticInicialized [key]
// whenever a key is registered, replaced or cleared.
class StaticContainer : public engine::Object, public Sender {
 public:
  static StaticContainer* Instance();

  // Registers a service in place of any other; none clears the key.
  static void Set(StaticType key, IStatic* service);
  static IStatic* Get(StaticType key);
  // The service as a T. For those who keep the result: from the second call for a key on, each one logs an
  // error.
  template <class T>
  static T* Get(StaticType key) {
    IStatic* service = Get(key);
    T* found = As<T>(service);
    if (service && !found) {
      ReportWrongClass(key);
    } else {
      CountLookup(key);
    }
    return found;
  }

  std::string Description() override { return description_; }
  void SetDescription(const std::string& description) override { description_ = description; }

 private:
  static void ReportWrongClass(StaticType key);
  static void CountLookup(StaticType key);

  engine::Map<StaticType, Link<IStatic>> services_;
  engine::Map<StaticType, int32_t> lookups_;
  std::string description_;
};

}  // namespace Morvik
