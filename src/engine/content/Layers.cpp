/*
 * Builds the names of 32 layers and, for each, a mask of the layers that it meets, then answers
 * questions about names, numbers and pairs from them. The constructor reads the asset "layers"
 * through Resources; the static methods use the instance of the current client.
 */
#include "engine/content/Layers.h"

#include <algorithm>

#include "engine/content/Resources.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace engine {

namespace {

Layers& Current() { return Client::Current().Of<Layers>(); }

bool IsLayer(int32_t layer) { return layer >= 0 && layer < 32; }

}  // namespace

Layers::Layers() {
  // Everything meets everything at first. The table can only take bits away.
  meets_.fill(UINT32_MAX);
  auto& resources = Client::Current().Of<Resources>();
  const auto* table = As<LayerTable>(resources.Find("layers", typeid(LayerTable)));
  if (!table) {
    names_[0] = "Default";
    names_[2] = "Ignore Raycast";
    names_[5] = "UI";
    return;
  }
  if (table->layers.size() > count) resources.Report("layers: There can't be more than 32 layers");
  const size_t used = std::min(table->layers.size(), count);
  for (size_t i = 0; i < used; i++) names_[i] = table->layers[i].name;
  // Needs all names in place, so that a layer can name one that comes after it. An unknown name is
  // reported and adds no bit.
  const auto maskOf = [&](const std::vector<std::string>& names) {
    uint32_t mask = 0;
    for (const std::string& name : names) {
      const auto layer = std::find(names_.begin(), names_.end(), name);
      if (layer == names_.end()) {
        resources.Report(Text::Format("layers: There is no layer \"{0}\"", name));
      } else {
        mask |= 1u << (layer - names_.begin());
      }
    }
    return mask;
  };
  for (size_t i = 0; i < used; i++) {
    const LayerTable::Layer& layer = table->layers[i];
    // A layer 3 that ignores layer 5 gets 0xFFFFFFDF. The loop below then takes bit 3 from layer 5
    // as well, so the masks of a pair agree.
    const uint32_t met = (layer.meets.empty() ? UINT32_MAX : maskOf(layer.meets)) & ~maskOf(layer.ignores);
    meets_[i] &= met;
    for (size_t other = 0; other < count; other++) {
      if (!(met >> other & 1)) meets_[other] &= ~(1u << i);
    }
  }
}

int32_t Layers::Find(std::string_view name) {
  const auto& names = Current().names_;
  // Free layers have empty names, so an empty name would find one of them.
  const auto found = name.empty() ? names.end() : std::find(names.begin(), names.end(), name);
  return found == names.end() ? -1 : static_cast<int32_t>(found - names.begin());
}

std::string Layers::Name(int32_t layer) { return IsLayer(layer) ? Current().names_[layer] : std::string(); }

int32_t Layers::Mask(std::initializer_list<std::string_view> names) {
  uint32_t mask = 0;
  for (std::string_view name : names) {
    if (int32_t layer = Find(name); layer >= 0) mask |= 1u << layer;
  }
  return static_cast<int32_t>(mask);
}

// With "Ignore Raycast" on layer 2 this is ~4, or -5. Without such a layer it is -1, which means
// all.
int32_t Layers::Usual() { return ~Mask({"Ignore Raycast"}); }

// One side is enough, since the constructor keeps both sides alike.
bool Layers::Meet(int32_t a, int32_t b) { return IsLayer(a) && IsLayer(b) && (Current().meets_[a] >> b & 1); }

int32_t Layers::MetBy(int32_t layer) {
  return IsLayer(layer) ? static_cast<int32_t>(Current().meets_[layer]) : 0;
}

void LayerTable::Layer::Describe(engine::Type& type) {
  type.Field("name", &Layer::name);
  type.Field("meets", &Layer::meets);
  type.Field("ignores", &Layer::ignores);
}

void LayerTable::Describe(engine::Type& type) { type.Field("layers", &LayerTable::layers); }
ENGINE_TYPE(LayerTable)

}  // namespace engine
