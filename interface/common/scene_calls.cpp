// What buttons in scene files call.
#include "platform/data/message.hpp"
#include "platform/scene/handler.hpp"
#include "shared/interface/pieces.hpp"

namespace {
const Operation send(
    "Send", +[](std::string message) { Send(message); });
const Operation glow_in("GlowIn", GlowIn);
const Operation glow_out("GlowOut", GlowOut);
}  // namespace
