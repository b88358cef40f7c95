/*
 * Keeps the switched-on atmospheres in a list in the client's Scenery, in the order in which they
 * were enabled, and names the fields for the type description.
 */
#include "engine/graphics/Atmosphere.h"

#include "engine/graphics/Material.h"
#include "engine/graphics/Scenery.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace engine {

Atmosphere* Atmosphere::Current() {
  const std::vector<Atmosphere*>& all = Client::Current().Of<Scenery>().atmospheres;
  // The list is in order of enabling, so when the last one is switched off, the one enabled before
  // it holds again.
  return all.empty() ? nullptr : all.back();
}

void Atmosphere::WhenEnabled() { Client::Current().Of<Scenery>().atmospheres.push_back(this); }

// The list has plain pointers, so each must leave it when it is disabled.
void Atmosphere::WhenDisabled() { std::erase(Client::Current().Of<Scenery>().atmospheres, this); }

void Atmosphere::Ambient::Describe(engine::Type& type) {
  type.Field("sky", &Ambient::sky);
  type.Field("equator", &Ambient::equator);
  type.Field("ground", &Ambient::ground);
}

void Atmosphere::Describe(engine::Type& type) {
  type.Field("ambient", &Atmosphere::ambient);
  type.Field("fogColor", &Atmosphere::fogColor);
  type.Field("fogStart", &Atmosphere::fogStart);
  type.Field("fogEnd", &Atmosphere::fogEnd);
  type.Field("sky", &Atmosphere::sky);
}
ENGINE_TYPE(Atmosphere)

}  // namespace engine
