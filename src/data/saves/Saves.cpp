/*
 * Keeps a list of parameters with one entry per key and routes each read and write through it. A
 * plain key is first wrapped in a parameter of the matching type; Registered then finds the entry
 * for its key or adds it, and that entry exchanges its value with the preferences at once.
 */
#include "data/saves/Saves.h"

#include "data/saves/PrefsSaves.h"
#include "data/saves/SaveFloat.h"
#include "data/saves/SaveInt.h"
#include "data/saves/SaveString.h"
#include "engine/objects/Text.h"

namespace Morvik {

namespace {

// The form of the value picks the class; a form other than these three gives null, which callers
// have to expect.
SaveParameter* MakeParameter(SaveKey key, const Value& value) {
  switch (value.Form()) {
    case engine::ValueForm::Int:
      return New<SaveInt>(key, value.Get<int32_t>());
    case engine::ValueForm::Float:
      return New<SaveFloat>(key, value.Get<float>());
    case engine::ValueForm::Text:
      return New<SaveString>(key, value.Get<std::string>());
    default:
      engine::Log::Error(engine::ToText(key) + " can't keep a value of type " + value.TypeName());
      return nullptr;
  }
}

}  // namespace

Saves* Saves::Instance() { return &engine::Client::Current().Of<PrefsSaves>(); }

Value Saves::GetValue(SaveKey key, const Value& missing) {
  // The new parameter starts out with `missing`, so that comes back when it is the first for its
  // key and nothing is stored.
  Value value = Get(MakeParameter(key, missing));
  // An earlier use may have registered the key with another type. If it was first used as an int,
  // a request for a float ends in the error below and gets `missing`.
  if (value.Form() == missing.Form()) return value;
  engine::Log::Error(
      engine::Text::Format("{0} is kept as {1}, not as {2}", key, value.TypeName(), missing.TypeName()));
  return missing;
}

void Saves::Set(SaveKey key, const Value& value) {
  if (SaveParameter* parameter = MakeParameter(key, value)) Set(parameter);
}

SaveParameter* Saves::TryGetValue(std::string_view key) {
  for (SaveParameter* parameter : parameters_) {
    if (parameter->KeyString() == key) return parameter;
  }
  return nullptr;
}

SaveParameter* Saves::Registered(SaveParameter* parameter) {
  // When the key is taken, the new parameter stays out of the list and only the older one is used.
  if (SaveParameter* older = TryGetValue(parameter->KeyString())) return older;
  AddParameter(parameter);
  return parameter;
}

Value Saves::GetParameter(SaveParameter* parameter) {
  SaveParameter* registered = Registered(parameter);
  // Reads the store at each call, so a stored value replaces one that was set in memory but not
  // saved.
  registered->LoadFromSystem();
  return registered->Value();
}

void Saves::SetParameter(SaveParameter* parameter) {
  SaveParameter* registered = Registered(parameter);
  // The value has to move into the registered parameter, as that is the one written. If its type
  // is refused there, the old value is written again.
  registered->SetValue(parameter->Value());
  registered->SaveToSystem();
}

void Saves::AddParameter(SaveParameter* parameter) { parameters_.push_back(parameter); }

void Saves::Describe(engine::Type& type) { type.Field("parameters", &Saves::parameters_); }

ENGINE_TYPE(SaveInt)
ENGINE_TYPE(SaveFloat)
ENGINE_TYPE(SaveString)

}  // namespace Morvik
