#pragma once

#include <cstdint>

#include "core/services/IStatic.h"

namespace engine {
class Transform;
}

namespace Morvik {

class UTResolutionParams;
enum class Page : int32_t;
enum class PanelType : int32_t;

// The UI service. Whatever reaches its Reaction goes on to all its subscribers: a message to it is a message
// to everybody.
class IUI : public virtual IStatic {
 public:
  // The page before the current one.
  virtual Page LastPage() = 0;
  // The panel that lies over the page, or None.
  virtual PanelType CurrentPanel() = 0;
  virtual engine::Transform* Root() = 0;
  virtual Page CurrentPage() = 0;
  // Pixels of the screen for one unit of the UI.
  virtual float K() = 0;
  // How the screen differs from the one for which the UI was made; none before the service has started.
  virtual UTResolutionParams* ResolutionParameters() = 0;
};

}  // namespace Morvik
