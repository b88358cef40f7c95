/*
 * Keeps passwords in memory until Connect has named an owner, and from then on in the desktop's
 * key ring through libsecret. Both methods choose by owner_, and what was written before
 * connecting isn't carried over. The calls to the key ring are synchronous, so the caller waits
 * for them.
 */
#include "engine/outside/secrets/KeyRing.h"

#include <libsecret/secret.h>

#include "engine/objects/Log.h"

namespace engine {

namespace {

// The attributes left at zero end the list. Schema name and attributes are what entries are found
// by, so changing them would lose stored passwords.
SecretSchema PasswordSchema() {
  SecretSchema schema{};
  schema.name = "morvik.Password";
  schema.attributes[0] = {"owner", SECRET_SCHEMA_ATTRIBUTE_STRING};
  schema.attributes[1] = {"name", SECRET_SCHEMA_ATTRIBUTE_STRING};
  return schema;
}

// Logs and frees the error, if there is one.
bool Succeeded(GError* error) {
  if (!error) return true;
  Log::Warning(std::string("The key ring can't be used: ") + error->message);
  g_error_free(error);
  return false;
}

}  // namespace

std::string KeyRing::Read(const std::string& name) {
  if (!owner_) {
    const std::string* password = imaginary_.find(name);
    return password ? *password : "";
  }
  const SecretSchema schema = PasswordSchema();
  GError* error = nullptr;
  gchar* found = secret_password_lookup_sync(&schema, nullptr, &error, "owner", owner_->c_str(), "name",
                                             name.c_str(), nullptr);
  // A password that doesn't exist gives null without an error, hence an empty text and no warning.
  const std::string password = Succeeded(error) && found ? found : "";
  secret_password_free(found);
  return password;
}

bool KeyRing::Write(const std::string& name, const std::string& password) {
  if (!owner_) {
    // An empty one is stored as such, which Read can't tell from a missing one.
    imaginary_.set(name, password);
    return true;
  }
  const SecretSchema schema = PasswordSchema();
  GError* error = nullptr;
  if (password.empty()) {
    secret_password_clear_sync(&schema, nullptr, &error, "owner", owner_->c_str(), "name", name.c_str(),
                               nullptr);
  } else {
    secret_password_store_sync(&schema, SECRET_COLLECTION_DEFAULT, ("Morvik: " + name).c_str(),
                               password.c_str(), nullptr, &error, "owner", owner_->c_str(), "name",
                               name.c_str(), nullptr);
  }
  // Judged by the error alone: clearing a password that was never there succeeds.
  return Succeeded(error);
}

}  // namespace engine
