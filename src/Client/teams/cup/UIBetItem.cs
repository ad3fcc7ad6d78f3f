using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>A bet of the player's, and the way to what it has won.</summary>
public class UIBetItem : Component
{
    /// <summary>What the rounds are called.</summary>
    internal static readonly string[] rounds = ["Final8", "Final4", "Final2", "Final"];
    private static readonly string[] state = ["Win", "Lose", "OnGoing"];

    private static readonly Vector3 _placeOfGuess = new(310, 45, 0);
    private static readonly Vector3 _placeOfSupport = new(110, 45, 0);

    [Layout] public CP_LabelFiller m_kFilter;
    [Layout] public SceneObject m_kButton;
    [Layout] public SceneObject m_kButtonBG;
    [Layout] public SceneObject m_kLabel;

    /// <summary>The reward has been collected.</summary>
    [Layout] public SceneObject m_kLabelGot;

    public SYSTeamBattleSystem.OwnBet? m_kBet;

    private GameEventAttacher? m_kRewardOK;

    private static SYSTeamBattleSystem Finals => SYSTeamBattleSystem.Instance();

    public void Fill(SYSTeamBattleSystem.OwnBet? bet)
    {
        if (bet is null)
        {
            return;
        }

        m_kBet = bet;
        var isOver = bet.round != Finals.GetRound() || Finals.GetStage() == SYSTeamBattleSystem.Stage.Finish;
        var isWaiting = isOver && bet is { reward: >= 1, got: false };
        ShowButton(isWaiting);
        m_kLabelGot.SetActive(isOver && bet.reward > 0 && !isWaiting);

        var isGuess = Finals.IsGuessMode();
        var row = CSVCupTeamBet.Instance().GetItem(bet.round + 1);
        m_kFilter.Fill(
        [
            Word(rounds, bet.round),
            Finals.GetTeamName(bet.teamid),
            isOver ? Word(state, bet.stage) : ConstString.Lan("OnGoing"),
            isGuess ? Amount(row?.strBetValue) : "",
            isGuess && bet.reward >= 1 ? Amount(row?.strBetReward1) : "",
        ]);
    }

    protected override void OnCreated() =>
        m_kRewardOK = new GameEventAttacher((int)EGameEvent.GE_Cupteam_GetReward_OK, OnRewardOK);

    protected override void OnFirstFrame()
    {
        m_kButton.Transform.LocalPosition = Finals.IsGuessMode() ? _placeOfGuess : _placeOfSupport;
        Widgets.UIEventListener.Get(m_kButton).onClick += _ => Collect();
    }

    protected override void OnDestroyed() => m_kRewardOK?.Dispose();

    private static string Word(string[] keys, int place) => keys.ElementAtOrDefault(place) is { } key ? ConstString.Lan(key) : "";

    private static string Amount(string? reward) =>
        reward is null ? "" : $"{SYSInfoSystem.Instance().FillResData(reward).nCount:N0}";

    private void Collect()
    {
        if (m_kBet is { got: false } bet)
        {
            const ProtocolType Id = ProtocolType.CS_CUP_TEAM_GET_REWARD;
            Wire.Send(new GameEvent { eventtype = (int)Id, intparam = [bet.round] }, Id);
        }
    }

    private void OnRewardOK()
    {
        if (m_kBet is { } bet && PlayerData.Instance().GetGameEvent()?.intparam is [var round, ..] && round == bet.round)
        {
            ShowButton(false);
            m_kLabelGot.SetActive(true);
        }
    }

    private void ShowButton(bool isOn)
    {
        m_kButton.Get<BoxCollider>()!.Enabled = isOn;
        m_kButtonBG.SetActive(isOn);
        m_kLabel.SetActive(isOn);
    }
}
