#pragma once

#include <functional>
#include <string>

#include "screens/platform/native_plugins.h"

// Signing in with an account of another company. No screen of the game asks for it yet.
namespace ZVMatch3 {

struct FBLoginResponse {
    std::string error, user_id;

    bool IsError() const;

    static void Fields(engine::Fields<FBLoginResponse>& f) {
        f("error", &FBLoginResponse::error);
        f("user_id", &FBLoginResponse::user_id);
    }
};
struct FBLoginParams {
    std::function<void(const FBLoginResponse&)> onComplete;
    bool isPublishPermissionLogin = false;
    std::string scope; // what the player is asked to allow
};

class IFacebookProvider {
public:
    virtual ~IFacebookProvider() = default;
    virtual void Login(const FBLoginParams&) {}
    virtual bool IsInitialized() { return false; }
};

// Where the platform has no such plug-in it is ready, and a login is never answered.
class FacebookAndroidPlugin : public IFacebookProvider {
public:
    FacebookAndroidPlugin(); // passes on what the platform throws
    void Login(const FBLoginParams& params) override;
    bool IsInitialized() override { return !javaInstance || javaInstance->isInitialized(); }

private:
    std::shared_ptr<NativePlugins::SocialLogin> javaInstance;
};

class IAppleSignInProvider {
public:
    struct SignInResponse {
        bool cancelled = false;
        std::string error, user_id;
        bool IsError() const;
    };
    using OnComplete = std::function<void(const SignInResponse&)>;

    virtual ~IAppleSignInProvider() = default;
    virtual bool IsAvailable() const { return false; }
    virtual void SignIn(const OnComplete&) {} // never answered where it isn't available
};

class ZVAppleSignIn : public Singleton<ZVAppleSignIn> {
public:
    bool IsAvailable() const { return signInProvider->IsAvailable(); }
    void SignIn(const IAppleSignInProvider::OnComplete& onComplete) { signInProvider->SignIn(onComplete); }

    std::unique_ptr<IAppleSignInProvider> signInProvider = std::make_unique<IAppleSignInProvider>();
};

} // namespace ZVMatch3
