#include "Engine/Web/Web.h"

#include "Engine/Base/Sha256.h"
#include "Engine/Core/Objects/World.h"

#include <algorithm>
#include <curl/curl.h>
#include <fmt/format.h>
#include <unistd.h>

#include <cstdio>
#include <fstream>
#include <set>

namespace Engine {

template <auto Free> struct FreeWith {
    template <class T> void operator()(T* thing) const { Free(thing); }
};

// One request from its start to its answer.
class WebTransfer {
public:
    WebTransfer(WebRequest request, std::filesystem::path part);

    CURL* Handle() const { return mHandle.get(); }
    bool IsRunning() const { return mRunning; }
    const WebResponse& Response() const { return mResponse; }
    int64_t BytesDone() const { return mBytesDone; }

    // These are called once a frame.
    bool IsPausing() const { return mPause > 0; }
    bool HasPaused(double seconds) { return (mPause -= seconds) <= 0; }
    std::string Host() const { return mRequest.url.substr(0, mRequest.url.find('/', mRequest.url.find("//") + 2)); }
    bool HasReceived(); // since the last frame
    bool HasTimedOut(double seconds, bool isHostSilent);

    std::string ProblemOf(CURLcode result);                     // what is wrong with the answer, or an empty text
    bool TryAgain(CURLcode result, const std::string& problem); // prepares the next attempt, unless it can't help
    void End(std::string error);

private:
    static size_t Receive(const char* data, size_t, size_t size, WebTransfer* self);
    template <class T> T Info(CURLINFO info) const {
        T value = 0;
        curl_easy_getinfo(Handle(), info, &value);
        return value;
    }
    long Code() const { return Info<long>(CURLINFO_RESPONSE_CODE); }

    WebRequest mRequest;
    WebResponse mResponse;
    std::unique_ptr<CURL, FreeWith<curl_easy_cleanup>> mHandle{curl_easy_init()};
    std::unique_ptr<curl_slist, FreeWith<curl_slist_free_all>> mHeaders;
    Sha256 mHash;
    std::ofstream mFile;
    std::filesystem::path mPart; // the part of the file that has arrived
    int64_t mBytesDone = 0, mReceived = 0, mSent = 0;
    int64_t mArrived = 0; // the most that there ever was of the file when a request broke off
    double mAge = 0, mSilence = 0, mPause = 0;
    int mAttempts = 1;
    bool mRunning = true;
};

WebTransfer::WebTransfer(WebRequest request, std::filesystem::path part) : mRequest(std::move(request)), mPart(std::move(part)) {
    auto set = [this](CURLoption option, auto value) { curl_easy_setopt(Handle(), option, value); };
    set(CURLOPT_URL, mRequest.url.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, mRequest.url.starts_with("http:") ? "http,https" : "https"); // none leads out of encryption
    set(CURLOPT_FOLLOWLOCATION, mRequest.body || !mRequest.headers.empty() ? 0L : 1L);
    set(CURLOPT_MAXREDIRS, 5L);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L); // or the app would stand still until the search for a host's name has failed too
    // If a host has several addresses, the first one gets half of this. By default, it is so long that no other is ever tried.
    set(CURLOPT_CONNECTTIMEOUT_MS, std::lround((mRequest.timeout + 1) * 1000)); // the timeout itself is kept by HasTimedOut
    // Addresses are forgotten at once, and resting connections after a second. When the player has logged in to a hotel's network
    // or changed to another one, they would lead nowhere.
    set(CURLOPT_DNS_CACHE_TIMEOUT, 0L);
    set(CURLOPT_MAXAGE_CONN, 1L);
    set(CURLOPT_ACCEPT_ENCODING, "");  // the answer may come compressed in any way that the library knows
    set(CURLOPT_USERAGENT, "Hexmoor"); // many firewalls refuse a request without one
    set(CURLOPT_PRIVATE, this);
    set(CURLOPT_WRITEFUNCTION, &Receive);
    set(CURLOPT_WRITEDATA, this);
    for (const std::string& header : mRequest.headers)
        mHeaders.reset(curl_slist_append(mHeaders.release(), header.c_str()));
    if (!mRequest.etag.empty())
        mHeaders.reset(curl_slist_append(mHeaders.release(), ("If-None-Match: " + mRequest.etag).c_str()));
    set(CURLOPT_HTTPHEADER, mHeaders.get());
    if (mRequest.body) {
        set(CURLOPT_POST, 1L);
        set(CURLOPT_POSTFIELDS, mRequest.body->data());
        set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(mRequest.body->size()));
    }
    if (mPart.empty())
        return;
    mFile.open(mPart, std::ios::binary);
    std::error_code error;
    if (auto space = std::filesystem::space(mPart.parent_path(), error); !error)
        set(CURLOPT_MAXFILESIZE_LARGE, static_cast<curl_off_t>(std::max<uintmax_t>(space.available, 1))); // 0 means any size
}

size_t WebTransfer::Receive(const char* data, size_t, size_t size, WebTransfer* self) {
    self->mBytesDone += static_cast<int64_t>(size);
    if (self->mBytesDone > self->mRequest.limit)
        return 0;
    if (self->mPart.empty() || self->Code() >= 300) {
        self->mResponse.body.append(data, size);
        return size;
    }
    self->mHash.Add({data, size});
    return self->mFile.write(data, static_cast<std::streamsize>(size)) ? size : 0;
}

bool WebTransfer::HasReceived() {
    int64_t received = Info<long>(CURLINFO_HEADER_SIZE) + mBytesDone;
    return received > std::exchange(mReceived, received);
}

bool WebTransfer::HasTimedOut(double seconds, bool isHostSilent) {
    // To connect takes several round trips. On a slow line they need the whole timeout, so the answer gets another.
    bool isConnected = Info<curl_off_t>(CURLINFO_PRETRANSFER_TIME_T) > 0;
    int64_t sent = Info<curl_off_t>(CURLINFO_SIZE_UPLOAD_T) + isConnected;
    bool isSending = sent > std::exchange(mSent, sent);
    mSilence = isHostSilent && !isSending ? mSilence + seconds : 0;
    mAge += seconds;
    return mSilence > mRequest.timeout || mAge > mRequest.totalTime;
}

std::string WebTransfer::ProblemOf(CURLcode result) {
    if (mBytesDone > mRequest.limit)
        return "the answer is too long";
    if (result != CURLE_OK)
        return result == CURLE_FILESIZE_EXCEEDED ? "there is no room for the file" : curl_easy_strerror(result);
    bool isDamaged = !mPart.empty() && Code() < 300 && !mRequest.sha256.empty() && mRequest.sha256 != mHash.Finish();
    return isDamaged ? "the file came damaged" : "";
}

bool WebTransfer::TryAgain(CURLcode result, const std::string& problem) {
    bool isBusy = Code() == 429 || Code() >= 500, isRefused = result == CURLE_WRITE_ERROR || result == CURLE_FILESIZE_EXCEEDED;
    if (int64_t arrived = mFile.tellp(); result != CURLE_OK && arrived > mArrived) {
        mArrived = arrived;
        mAttempts = 1;
    }
    // The app was in the background, or the host was busy with other answers. Otherwise HasTimedOut would have been earlier.
    if (result == CURLE_OPERATION_TIMEDOUT)
        mAttempts = 0;
    // How many seconds a busy host wants to be left alone.
    double rest = isBusy ? static_cast<double>(Info<curl_off_t>(CURLINFO_RETRY_AFTER)) : 0;
    if (mAttempts == mRequest.attempts || isRefused || (problem.empty() && !isBusy) || rest > mRequest.timeout)
        return false;
    mPause = std::max(mAttempts++ < 2 ? 1.0 : 3.0, rest);
    mResponse.body.clear();
    mBytesDone = 0;
    if (mPart.empty())
        return true;
    if (!isBusy && (result == CURLE_RANGE_ERROR || result == CURLE_OK)) { // the host sends only whole files, or it came damaged
        mFile.close();
        mFile.open(mPart, std::ios::binary);
        mHash = Sha256();
    }
    mBytesDone = mFile.tellp();
    curl_easy_setopt(Handle(), CURLOPT_RESUME_FROM_LARGE, static_cast<curl_off_t>(mBytesDone));
    curl_easy_setopt(Handle(), CURLOPT_ACCEPT_ENCODING, mBytesDone > 0 ? nullptr : ""); // a compressed rest would be useless
    return true;
}

void WebTransfer::End(std::string error) {
    if (!std::exchange(mRunning, false))
        return;
    mResponse.error = std::move(error);
    mResponse.code = static_cast<int>(Code());
    if (curl_header* etag = nullptr; curl_easy_header(Handle(), "ETag", 0, CURLH_HEADER, -1, &etag) == CURLHE_OK)
        mResponse.etag = etag->value;
    mHandle.reset();
    if (mPart.empty())
        return;
    mFile.close();
    if (mResponse.Ok() && (!mFile || std::rename(mPart.c_str(), mRequest.file.c_str()) != 0))
        mResponse.error = "the file can't be written";
    std::error_code ignored;
    if (!mResponse.Ok())
        std::filesystem::remove(mPart, ignored);
}

// All requests that are running.
class WebClient {
public:
    WebClient() {
        World::Current().On(Phase::Arrivals, [this] { Frame(); });
    }
    ~WebClient() {
        while (!mTransfers.empty())
            End(*mTransfers.back(), "the app has ended");
    }

    std::shared_ptr<WebTransfer> Begin(WebRequest request) {
        auto breaksLine = [](const std::string& header) { return header.find_first_of("\r\n") != std::string::npos; };
        bool isRefused = std::ranges::any_of(request.headers, breaksLine);
        std::filesystem::path part = request.file.empty() ? "" : PartFor(request.file);
        auto transfer = mTransfers.emplace_back(std::make_shared<WebTransfer>(std::move(request), part));
        curl_multi_add_handle(mMulti.get(), transfer->Handle());
        if (isRefused)
            End(*transfer, "a header holds a line break");
        return transfer;
    }
    void End(WebTransfer& transfer, std::string error) {
        curl_multi_remove_handle(mMulti.get(), transfer.Handle());
        transfer.End(std::move(error));
        std::erase_if(mTransfers, [&](const auto& other) { return other.get() == &transfer; });
    }

private:
    // A name for the incomplete file. It is unique, because the same file may be requested twice. At the first request for a
    // folder, incomplete files of earlier runs are deleted there.
    std::filesystem::path PartFor(const std::filesystem::path& file) {
        std::error_code error;
        std::filesystem::create_directories(file.parent_path(), error);
        if (mSwept.insert(file.parent_path()).second)
            for (const auto& entry : std::filesystem::directory_iterator(file.parent_path(), error))
                if (entry.path().extension() == ".part")
                    std::filesystem::remove(entry.path(), error);
        return fmt::format("{}.{}-{}.part", file.string(), getpid(), ++mParts);
    }

    void Frame() {
        if (mTransfers.empty())
            return;
        int running = 0;
        curl_multi_perform(mMulti.get(), &running);
        double frame = World::Current().UnscaledFrameTime();
        // A play's clock is faster than the network, so it has to wait, or all requests would time out.
        if (running && World::Current().IsPlayed()) {
            curl_multi_poll(mMulti.get(), nullptr, 0, static_cast<int>(frame * 1000), nullptr);
            curl_multi_perform(mMulti.get(), &running);
        }
        std::set<std::string> speaking; // hosts. On a slow line, one answer holds up the others
        for (const auto& transfer : mTransfers)
            if (transfer->HasReceived())
                speaking.insert(transfer->Host());
        int left = 0;
        while (CURLMsg* message = curl_multi_info_read(mMulti.get(), &left)) {
            WebTransfer* transfer = nullptr;
            curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
            CURLcode result = message->data.result;
            std::string problem = transfer->ProblemOf(result);
            if (transfer->TryAgain(result, problem))
                curl_multi_remove_handle(mMulti.get(), transfer->Handle());
            else
                End(*transfer, problem);
        }
        for (const auto& transfer : std::vector(mTransfers))
            if (transfer->IsPausing()) {
                if (transfer->HasPaused(frame))
                    curl_multi_add_handle(mMulti.get(), transfer->Handle());
            } else if (transfer->HasTimedOut(frame, !speaking.contains(transfer->Host()))) {
                End(*transfer, "no answer in time");
            }
    }

    std::unique_ptr<CURLM, FreeWith<curl_multi_cleanup>> mMulti{curl_multi_init()};
    std::vector<std::shared_ptr<WebTransfer>> mTransfers;
    std::set<std::filesystem::path> mSwept;
    int mParts = 0;
};

WebTicket Fetch(WebRequest request) {
    WebTicket ticket;
    ticket.mTransfer = World::Current().Part<WebClient>().Begin(std::move(request));
    return ticket;
}

bool WebTicket::IsRunning() const { return mTransfer && mTransfer->IsRunning(); }
void WebTicket::Cancel() {
    if (IsRunning())
        World::Current().Part<WebClient>().End(*mTransfer, "cancelled");
}
int64_t WebTicket::BytesDone() const { return mTransfer ? mTransfer->BytesDone() : 0; }
const WebResponse& WebTicket::Response() const { return mTransfer->Response(); }

} // namespace Engine
