// Tying the account to a person of another network.
#pragma once

#include "net/web/OVApi.h"

namespace engine {
class Texture;
}

namespace bowling {

/// Asks the web API whose account a person has. If it is nobody's, this one becomes his; if he has another one, he may go over
/// to it.
class AccountLink {
public:
    /// As the networks name him.
    struct Person {
        std::string id, name;
    };

    bool Login(bool isSwitchAccount, const std::string& uid, const Person& person, int level, int64_t chip);
    void Ask();

protected:
    struct Texts {
        const char *confirm, *otherAccount, *otherPerson;
    };
    AccountLink(Texts texts, eWebErrorCode otherAccount, eWebErrorCode otherPerson)
        : m_texts(texts),
          m_otherAccount(otherAccount),
          m_otherPerson(otherPerson) {}
    ~AccountLink() = default;

    virtual bool   CanAsk() const = 0;
    virtual Person Who() const    = 0;
    /// Did the player ask for the sign-in? Then he is asked too before he leaves his account.
    virtual bool IsCheck() const            = 0;
    virtual void Take(const Person& person) = 0;
    virtual void Forget()                   = 0;  ///< what `Take` has set
    /// The person is new to the account.
    virtual void Announce() const {}
    /// The person has another account, and is not on this device.
    virtual void OnTaken() {}
    /// By the web API, whatever the reason.
    virtual void OnRefused() {}
    /// He goes over to the other account.
    virtual void OnLeaving() {}
    virtual void Send(bool over_write, const std::string& uid, const OVApi::ResponseCallback& done) const = 0;
    virtual void Accept()                                                                                 = 0;
    virtual void Refuse()                                                                                 = 0;

    EACCOUNT_SWITCH_TYPE m_eAccountSwitchType = EACCOUNT_SWITCH_TYPE::None;

private:
    void TellFailure();
    void OnAsked(bool isSuccess, int errorCode, const std::string& responseData);
    void OnLinked(bool isSuccess, int errorCode, const std::string& responseData);
    void Confirm();
    void OnConfirmed(bool isSuccess, int errorCode, const std::string& responseData);
    void Cancel();

    const Texts         m_texts;
    const eWebErrorCode m_otherAccount, m_otherPerson;
    std::string         m_CheckUID;           ///< the account in question
    bool                m_isAwaited = false;  ///< by the player, who has asked for it and sees nothing else
};

class FacebookLink final : public AccountLink {
public:
    FacebookLink();

private:
    bool   CanAsk() const override;
    Person Who() const override;
    bool   IsCheck() const override;
    void   Take(const Person& person) override;
    void   Forget() override;
    void   Announce() const override;
    void   Send(bool over_write, const std::string& uid, const OVApi::ResponseCallback& done) const override;
    void   Accept() override;
    void   Refuse() override;
    void   OnTaken() override;
    void   OnPicture(bool isSuccess, std::shared_ptr<Texture> picture);
};

class AppleLink final : public AccountLink {
public:
    AppleLink();

private:
    bool   CanAsk() const override;
    Person Who() const override;
    bool   IsCheck() const override;
    void   Take(const Person& person) override;
    void   Forget() override;
    void   Send(bool over_write, const std::string& uid, const OVApi::ResponseCallback& done) const override;
    void   Accept() override;
    void   Refuse() override;
    void   OnRefused() override;
    void   OnLeaving() override;
};

}  // namespace bowling
