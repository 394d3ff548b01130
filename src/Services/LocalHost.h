#pragma once
#include "Engine/Web/Web.h"

namespace Services {

// Sends a web request to a host that the settings name. This can also be a function inside the app, such as "local://backend",
// so that the app works without a connection. In both cases the answer comes on the frame loop.
Engine::Task<Engine::WebResponse> Ask(Engine::WebRequest request);

// What answers for "local://<name>/<path>". Register it with LOCAL_HOST(name, function) in its source file.
using LocalHost = Engine::WebResponse (*)(const std::string& path, const Engine::WebRequest& request);
bool AddLocalHost(const std::string& name, LocalHost host);

#define LOCAL_HOST(name, host) \
    [[maybe_unused]] static const bool ENGINE_JOIN(sHost, __LINE__) = ::Services::AddLocalHost(#name, host);

} // namespace Services
