/*
 * Runs a cloud function inside a database savepoint and gives it typed access to its JSON
 * arguments. Run works on a copy of the caller's transaction, calls the function, then checks how
 * the player's data has grown. The readers go through Find, except that Amounts takes the root for
 * an empty key.
 */
#include "engine/outside/backend/store/FunctionCall.h"

#include "engine/objects/Text.h"
#include "engine/outside/backend/store/PlayerData.h"

namespace engine::store {

namespace {

constexpr size_t longestError = 200;

}  // namespace

FunctionResult FunctionCall::Run(Transaction& call, const Function& function, const std::string& arguments) {
  FunctionCall run(call, arguments);
  FunctionResult result;
  call.db.Run("SAVEPOINT function");
  try {
    if (!function) throw Refusal("There is no such function");
    result.json = function(run);
    // Must stay inside the try: writes for the caller only set a flag, and a refusal here has to
    // undo them.
    PlayerData::CheckGrowth(run);
  } catch (const DatabaseError&) {
    // A database failure is passed on instead of becoming an error text, so this handler comes
    // before the wider one.
    throw;
  } catch (const std::exception& error) {
    call.db.Run("ROLLBACK TO function");
    result.error = Text::Left(error.what(), longestError);  // it may name what a client has sent
  }
  // Log lines live outside the database, so those of a failed run are kept.
  result.logs = std::move(run.logs_);
  return result;
}

std::string FunctionCall::Text(std::string_view key) const {
  const JsonNode* value = Find(key);
  return value ? std::string(value->AsText()) : "";
}

double FunctionCall::Number(std::string_view key) const {
  const JsonNode* value = Find(key);
  if (!value) return 0;
  return value->Is(JsonNode::Whole) ? static_cast<double>(value->AsWhole()) : value->AsReal();
}

Map<std::string, double> FunctionCall::Amounts(std::string_view key) const {
  Map<std::string, double> amounts;
  if (const JsonNode* object = key.empty() ? arguments_.Root() : Find(key)) {
    for (const JsonNode& member : *object)
      amounts.set(member.Key(), member.AsReal() + static_cast<double>(member.AsWhole()));
  }
  return amounts;
}

bool FunctionCall::Flag(std::string_view key) const {
  const JsonNode* value = Find(key);
  return value && value->AsBool();
}

const JsonNode* FunctionCall::Find(std::string_view key) const {
  const JsonNode* root = arguments_.Root();
  return root && root->Is(JsonNode::Object) ? root->Find(key) : nullptr;
}

}  // namespace engine::store
