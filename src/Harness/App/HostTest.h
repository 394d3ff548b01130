#pragma once
#include "Engine/Base/File.h"
#include "Engine/Content/Catalogue.h"
#include "Harness/App/AppTest.h"
#include "Harness/WebServer.h"

#include <atomic>

namespace Quarrow {

// The base of tests of downloads. A web server is the app's content host. While it is down, it only answers with its catalogue.
class HostTest : public AppTest {
protected:
    // Each file is a scene with one object, which has the name of the file without its extension. "names" is the text of
    // names.json.
    void StartAppWithHost(const std::vector<std::filesystem::path>& files, const std::string& names) {
        ScratchFolder source;
        ReplaceFile(source.path / "names.json", names);
        for (const auto& file : files)
            ReplaceFile(source.path / file, R"({"name": ")" + file.stem().string() + "\"}");
        ASSERT_TRUE(Publish({source.path}, published.path));
        host.Get("/(.*)", [this](const httplib::Request& request, httplib::Response& answer) {
            std::string path = request.matches[1];
            answer.status = isDown && path != Catalogue::cFile ? 503 : 200;
            answer.set_content(ReadFile(published.path / path).value_or(""), "text/plain");
        });
        host.Start();
        Setting("content_host", host.Url(""));
        StartApp();
    }

    ScratchFolder published;
    std::atomic<bool> isDown = false;
    WebServer<> host;
};

} // namespace Quarrow
