// What the older layout tells of pins and lanes that are collected piece by piece.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Button;
class Grid;
class Label;
class Picture;
}  // namespace engine

namespace bowling {

class DesignBoard;
struct CollectEquipmentInfo;
struct Price;

/// A piece was won. Who touches it sees where it belongs, and may draw again.
class PanelGotapieceT final : public UIPopupPanel {
public:
    void Play();

private:
    Routine OfferRest();
    void    OnLook();

    Ref<Label>   labelMsg;
    Ref<Picture> texImage;
    FIELDS(labelMsg, texImage)
    OPERATIONS(OnLook)
};

/// What all popups about one design need.
class DesignPopup : public UIPopupPanel {
public:
    void SetData(int id) { m_id = id; }

protected:
    /// What the player holds; none closes the popup.
    std::shared_ptr<CollectEquipmentInfo> Held();
    static void                           Say(const Ref<Button>& button, const Price& price);
    /// Else he sees where to get more.
    static bool CanPay(const Price& price);

    int              m_id = 0;
    Ref<DesignBoard> board;

private:
    FIELDS(board)
};

/// Shows the piece that was won. It can be drawn again for gems; what is whole can be put in use.
class PanelPopupTierPieceGet final : public DesignPopup {
private:
    void OnIn(bool isFirstCall) override;
    void OnOut() override;
    void OnFocus() override;
    void UpdateInfo();
    void OnActionEnd();
    void OnPieceAnswered(bool isDrawn);
    void OnGetPiece();
    void OnActivation();

    Ref<Label>  labelCollect, labelSale;
    Ref<Button> btnGetPiece, btnActivation;  // say their prices

    int  m_reselectCount          = 1;
    bool m_isRequestReselect      = false;
    bool m_isOpenNeedDiamondPopup = false;

    FIELDS(labelCollect, labelSale, btnGetPiece, btnActivation)
    OPERATIONS(OnGetPiece, OnActivation)
};

/// All missing pieces at once.
class PanelPopupTierInstantCollect final : public DesignPopup {
private:
    void OnIn(bool isFirstCall) override;
    void OnOut() override;
    void OnBuyNow();
    void OnAccountChanged();

    Ref<Button> btnBuyNow;
    FIELDS(btnBuyNow)
    OPERATIONS(OnBuyNow)
};

/// The last piece has come.
class PanelPopupTierGetCongratulations final : public DesignPopup {
private:
    void OnIn(bool isFirstCall) override;
    void OnUse();
    OPERATIONS(OnUse)
};

/// What can be collected next.
class PanelPopupTierUnLock final : public UIPopupPanel {
public:
    void SetData(int id, const std::vector<std::shared_ptr<CollectEquipmentInfo>>&) { m_id = id; }

private:
    void OnIn(bool isFirstCall) override;

    Ref<Grid>                uiGrid;
    Ref<Object>              originalObject;
    std::vector<Ref<Object>> m_listSlots;
    int                      m_id = 0;
    FIELDS(uiGrid, originalObject)
};

}  // namespace bowling
