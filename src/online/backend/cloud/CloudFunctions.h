#pragma once

namespace engine {
class Backend;
}  // namespace engine

namespace Morvik {

// The functions that the games call on the backend. They run on the thread of its store, where there is no
// client.
class CloudFunctions {
 public:
  // With the rules of the game that is running.
  static void Register(engine::Backend& backend);
};

}  // namespace Morvik
