/*
 * Registers the game services as the provider of the current client's local user.
 */
#include "engine/outside/signin/GameServices.h"

#include "engine/outside/signin/LocalUser.h"
#include "engine/scene/Client.h"

namespace engine {

void GameServices::Activate() { Client::Current().Of<LocalUser>().SetProvider(*this); }

}  // namespace engine
