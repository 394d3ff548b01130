/*
 * Signs the player in by device, by email and password, or by a remembered id, and stores which
 * way to use next time. Authenticate picks the way from the stored type; each successful sign-in
 * passes through TakeSession before anyone is told. Registering builds on the silent sign-in: the
 * device's account is opened first and then given an email and a password. When the player wants
 * to be remembered, a random id is linked to the account and later takes the place of the
 * password.
 */
#include "App/Backend/PlayfabService.h"
#include "App/Storage/Secure.h"
#include "Engine/Data/Cipher.h"
#include "Engine/Data/Preferences.h"
#include "Engine/Device/Device.h"

namespace Quarrow::App {

using Playfab::Client;
using Playfab::LoginResult;

// ---- What is remembered ----

static const char *const cRemember = "PlayFabLoginRemember", *const cAuthType = "PlayFabAuthType",
                         *const cRememberedId = "PlayFabIdPassGuid";

bool PlayfabService::RememberMe() const { return Preferences::Current().Int(cRemember) != 0; }
void PlayfabService::SetRememberMe(bool remember) { Preferences::Current().Set(cRemember, remember ? 1 : 0); }
// Stored as the position in the enum, so reordering Authtypes would change the meaning of what
// players have saved. With nothing stored it is None, which asks for the credentials.
Authtypes PlayfabService::AuthType() const { return static_cast<Authtypes>(Preferences::Current().Int(cAuthType)); }
void PlayfabService::SetAuthType(Authtypes kind) { Preferences::Current().Set(cAuthType, static_cast<int>(kind)); }

// Whoever knows the id can sign in with it, so it is stored encrypted.
std::string PlayfabService::RememberMeId() const {
    // Nothing stored means no id, and the empty text isn't put through the decryption.
    std::string stored = Preferences::Current().Text(cRememberedId);
    return stored.empty() ? "" : Secure::Decrypt(stored, Secure::ProgressKey());
}

void PlayfabService::SetRememberMeId(const std::optional<std::string>& id) {
    Preferences::Current().Set(cRememberedId, Secure::Encrypt(id ? *id : NewGuid(), Secure::ProgressKey()));
}

void PlayfabService::ClearRememberMe() {
    // The way to sign in goes as well, so the next Authenticate starts again by asking for the
    // credentials.
    for (const char* key : {cRemember, cAuthType, cRememberedId})
        Preferences::Current().Delete(key);
}

// Makes and stores a new id first, since the request reads it back from there. The type becomes
// EmailAndPassword because that is the path that uses the id. Nobody waits for the answer, so the
// sign-in is reported without it.
void PlayfabService::LinkRememberedId() {
    SetRememberMeId({});
    SetAuthType(Authtypes::EmailAndPassword);
    Client::Current().Send(Playfab::LinkCustomID{.CustomId = RememberMeId(), .ForceLink = ForceLink});
}

// ---- The ways in ----

void PlayfabService::Authenticate(Authtypes kind) {
    // Stored before the attempt and kept if it fails, so a plain Authenticate tries the same way
    // again.
    SetAuthType(kind);
    Authenticate();
}

void PlayfabService::Authenticate() {
    switch (AuthType()) {
    case Authtypes::None: return OnDisplayAuthentication.Raise();
    case Authtypes::Silent: return SilentlyAuthenticate();
    case Authtypes::EmailAndPassword: return AuthenticateEmailPassword();
    case Authtypes::RegisterPlayFabAccount: return AddAccountAndPassword();
    case Authtypes::UsernameAndPassword: return;
    }
}

// Must run before the callback or event: listeners read NewUser, and registering needs the
// PlayFabId.
void PlayfabService::TakeSession(const LoginResult& login) {
    PlayFabId = login.PlayFabId;
    SessionTicket = login.SessionTicket;
    NewUser = login.NewlyCreated;
}

Client::Failed PlayfabService::RaiseError() {
    return [this](const Playfab::Error& error) {
        LogWarning("{}", error.Report());
        OnPlayFabError.Raise(error);
    };
}

void PlayfabService::SilentlyAuthenticate(LoginCallback callback) {
    Device& device = Device::Current();
    auto done = [this, callback](const LoginResult& login) {
        TakeSession(login);
        // The pointer refers to the answer and is good just during the call; whoever needs the
        // login for longer copies it.
        if (callback)
            callback(&login);
        else
            OnLoginSuccess.Raise(login);
    };
    // Calls the callback without a check, so it may be used only when there is one; the choice at
    // the end of the request sees to that.
    Client::Failed failed = [callback](const Playfab::Error& error) {
        LogWarning("{}", error.Report());
        callback(nullptr);
    };
    // CreateAccount lets a device that the backend doesn't know get an account instead of an
    // error.
    Client::Current().Send(
        Playfab::LoginWithAndroidDeviceID{
            .AndroidDeviceId = device.Id(), .AndroidDevice = device.Model(), .OS = device.System(), .CreateAccount = true},
        done, callback ? failed : RaiseError());
}

void PlayfabService::AuthenticateEmailPassword() {
    // Empty if the player isn't to be remembered or no id is stored. Both cases lead to the email
    // and password.
    std::string rememberedId = RememberMe() ? RememberMeId() : "";
    // Notes how the request was sent. An id is linked just after a sign-in by email; one made with
    // the id keeps the id it has.
    auto done = [this, byEmail = rememberedId.empty()](const LoginResult& login) {
        TakeSession(login);
        if (byEmail && RememberMe())
            LinkRememberedId();
        OnLoginSuccess.Raise(login);
    };
    // The remembered id goes before any email and password that are filled in. The credentials are
    // asked for when both are empty; if just one is, the request is still sent.
    if (!rememberedId.empty())
        Client::Current().Send(Playfab::LoginWithCustomID{.CustomId = rememberedId, .CreateAccount = true}, done, RaiseError());
    else if (Email.empty() && Password.empty())
        OnDisplayAuthentication.Raise();
    else
        Client::Current().Send(Playfab::LoginWithEmailAddress{.Email = Email, .Password = Password}, done, RaiseError());
}

void PlayfabService::AddAccountAndPassword() {
    SilentlyAuthenticate([this](const LoginResult* login) {
        // With a callback, the silent sign-in raises no event of its own, so the failure has to be
        // raised here or listeners would hear nothing.
        if (!login)
            return OnPlayFabError.Raise({1039, "UnknownError", "Silent Authentication by Device failed"});
        // Copies the login, because the pointer is no longer good when the second answer comes.
        auto done = [this, login = *login](const Playfab::Nothing&) {
            if (RememberMe())
                LinkRememberedId();
            // Needed when the player isn't remembered: the type would otherwise stay
            // RegisterPlayFabAccount, and the next Authenticate would try to register again.
            SetAuthType(Authtypes::EmailAndPassword);
            OnLoginSuccess.Raise(login);
        };
        // The PlayFabId stands in for a missing user name; the silent sign-in has just set it.
        Client::Current().Send(Playfab::AddUsernamePassword{.Username = Username.empty() ? PlayFabId : Username,
                                                            .Email = Email,
                                                            .Password = Password},
                               done, RaiseError());
    });
}

void PlayfabService::UnlinkSilentAuth() {
    // Unlinking needs a session, so it signs in by device first. If that fails, nothing is
    // unlinked and no event is raised.
    SilentlyAuthenticate([](const LoginResult* login) {
        if (login)
            Client::Current().Send(Playfab::UnlinkAndroidDeviceID{.AndroidDeviceId = Device::Current().Id()});
    });
}

} // namespace Quarrow::App
