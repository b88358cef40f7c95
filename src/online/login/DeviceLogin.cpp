/*
 * Logs in to the backend with the device's id and manages which account that id leads to. Results
 * arrive in callbacks, and AddAccount chains two calls: a login that makes the account, then
 * MakeCurrent.
 */
#include "online/login/DeviceLogin.h"

#include "engine/device/Device.h"
#include "engine/files/Crypto.h"
#include "engine/scene/Client.h"

namespace Morvik {

namespace {

using engine::Backend;
// The backend doesn't tell one kind of device from another.
using enum engine::LoginKind;

const std::string& Id() { return engine::Client::Current().Of<engine::Device>().Id(); }
Backend& Server() { return engine::Client::Current().Of<Backend>(); }

}  // namespace

void DeviceLogin::LogIn(Backend::OnResult<engine::LoginResult> result, Backend::OnError error) {
  Server().LogIn(CustomId, Id(), std::move(result), std::move(error));
}

void DeviceLogin::FindAccounts(Backend::OnResult<Sessions> result, Backend::OnError error) {
  Server().FindAccounts(CustomId, Id(), std::move(result), std::move(error));
}

void DeviceLogin::MakeCurrent(const engine::BackendSession& account, Backend::OnResult<engine::Done> result,
                              Backend::OnError error) {
  Server().Link(account, CustomId, Id(), false, std::move(result), std::move(error));
}

void DeviceLogin::AddAccount(const Backend::OnResult<engine::LoginResult>& result,
                             const Backend::OnError& error) {
  // A login by an id that nobody has makes an account.
  const Ref<engine::Object> owner = New<engine::Object>();
  // The callbacks are tied to owner and hold a reference to it, which keeps it alive after
  // AddAccount returns. result is called only once the link has succeeded, and error hears of a
  // failure in either step.
  const auto onMade = [owner, result, error](const engine::LoginResult& made) {
    MakeCurrent(made.session, {owner.Get(), [owner, result, made](const engine::Done&) { result(made); }},
                error);
  };
  // 16 random bytes give an id of 32 hex digits, which in practice no account has yet.
  Server().LogIn(CustomId, engine::Crypto::ToHex(engine::Crypto::RandomBytes(16)), {owner.Get(), onMade},
                 error);
}

}  // namespace Morvik
