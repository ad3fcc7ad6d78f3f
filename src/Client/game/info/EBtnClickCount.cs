namespace Client;

/// <summary>The buttons of the main screen whose taps are counted.</summary>
public enum EBtnClickCount
{
    EBCC_ActivityBtnCount = 0,
    EBCC_MailBtnCount = 1,
    EBCC_ChatBtnCount = 2,
    EBCC_ArenaBtnCount = 3,
    EBCC_ResBtnCount = 4,
    EBCC_ChallengeBtnCount = 5,
    EBCC_HeroBtnCount = 6,
    EBCC_UpgradeBtnCount = 7,
    EBCC_FriendBtnCount = 8,
    EBCC_GuildBtnCount = 9,
    EBCC_NavBtnCount = 10,
    EBCC_Count = 11,
}
