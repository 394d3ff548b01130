#pragma once
#include "Engine/Web/Web.h"

#include <functional>

namespace Services {

// A web request to a host that the settings name. Besides hosts in the web that can be one inside the app,
// "local://backend", which keeps the app whole without a connection. Either way the answer comes on the frame loop.
Engine::Task<Engine::WebResponse> Ask(Engine::WebRequest request);

// What answers for "local://<name>/<path>". Register it with LOCAL_HOST(name, function) in its source file.
using LocalHost = Engine::WebResponse (*)(const std::string& path, const Engine::WebRequest& request);
bool AddLocalHost(const std::string& name, LocalHost host);

#define LOCAL_HOST(name, host) \
    [[maybe_unused]] static const bool ENGINE_JOIN(sHost, __LINE__) = ::Services::AddLocalHost(#name, host);

} // namespace Services
