using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A dispatched general on his map. He walks, rests and talks, or stands where he has met something.</summary>
public class DispatchNPCAI : Component
{
    public const int NpcTypeNum = 5;

    private const int Woman = 2;
    private const int Depth = -50;
    private const int FigureScale = 70;
    private const int FirstDecision = 5;
    private const int BetweenDecisions = 6;
    private const float NameHeight = 126, NameLine = 22, NameGap = 6;

    /// <summary>Local units a second.</summary>
    private const float Speed = 12;

    private static readonly (float Left, float Right, float Bottom, float Top) _bounds = (-450, 450, -260, 180);
    private static readonly Quaternion qTowardsLeft = Quaternion.Normalize(new Quaternion(0, 0.9f, 0, -0.3f));
    private static readonly Quaternion qTowardsRight = Quaternion.Normalize(new Quaternion(0, 0.9f, 0, 0.3f));
    internal static readonly Quaternion qTowardCenter = new(0, 1, 0, 0);
    private static readonly Vector3 _besideTheMark = new(17, -17, 0);

    /// <summary>By general's style: his figure, and whose lines he says.</summary>
    private static readonly Dictionary<int, (NPCCardType Model, int Speech)> _styles = new()
    {
        [1] = (NPCCardType.NPC_MJ, 1),
        [2] = (NPCCardType.NPC_JJ, 2),
        [3] = (NPCCardType.NPC_ZJ, 3),
        [4] = (NPCCardType.NPC_CS, 4),
        [5] = (NPCCardType.NPC_MJ, 5),
        [6] = (NPCCardType.NPC_JJ, 6),
        [7] = (NPCCardType.NPC_ZJ, 7),
        [8] = (NPCCardType.NPC_CS, 8),
        [100] = (NPCCardType.NPC_NJ, 100),
    };

    /// <summary>By <see cref="NPCCardType"/>.</summary>
    [Layout] public SceneObject[] m_kCardType;
    [Layout] public UILabel m_kLabName;
    [Layout] public NPCDialog m_kDialog;
    [Layout] public SceneObject m_kSleep;
    [Layout] public UIDispatchEventPosItem kItemEventPos;

    public SceneObject? m_kNpc { get; private set; }
    private ClipPlayer? m_kNPCClips;
    private NPCState m_eState = NPCState.NPC_Idle;
    private NPCPos m_ePos = NPCPos.NPC_Left;
    private int _guid;
    private int m_nEventId;

    /// <summary>He stands at an event.</summary>
    private bool bFreezeFlag;

    public enum NPCState
    {
        NPC_Down = 0,
        NPC_Idle = 1,
        NPC_Run = 2,
        NPC_GetEvent = 3,
    }

    /// <summary>The way he walks.</summary>
    public enum NPCPos
    {
        NPC_Up = 0,
        NPC_Down = 1,
        NPC_Left = 2,
        NPC_Right = 3,
    }

    /// <summary>His figure.</summary>
    public enum NPCCardType
    {
        NPC_MJ = 0,
        NPC_JJ = 1,
        NPC_ZJ = 2,
        NPC_CS = 3,
        NPC_NJ = 4,
    }

    public void SetData(int guid, int nCSVID, int nEventId)
    {
        (_guid, m_nEventId) = (guid, nEventId);
        if (CSVCard.Instance().GetItem(nCSVID) is not { } row)
        {
            return;
        }

        m_kLabName.text = CardLook.ShortName(row.strName);
        var style = row.nGender == Woman ? 100 : row.nStyle;
        if (m_kNpc == null && _styles.TryGetValue(style, out var looks))
        {
            Embody(m_kCardType[(int)looks.Model], looks.Speech);
        }
    }

    public void SetEventState(int nType, int nFxType, string strIcon) => kItemEventPos.SetType(nType, nFxType, strIcon);

    public void SetFrozen(Vector3 vPos)
    {
        bFreezeFlag = true;
        PlayAnim("idle02");
        Transform.LocalPosition = (vPos + _besideTheMark) with { Z = Depth };
        kItemEventPos.Owner.SetActive(true);
    }

    public void SetFree()
    {
        bFreezeFlag = false;
        kItemEventPos.Owner.SetActive(false);
        PlayAnim("run");
    }

    public void OnClick()
    {
        if (m_eState == NPCState.NPC_GetEvent && m_nEventId != 0)
        {
            var manager = UIManager.Instance();
            var window = manager.ShowUI(FULLSCREENUI.UI_Event, 0, 0);
            manager.SetDepth(window, manager.GetDepth(window) + 1);
            window?.Get<UIEvent>()?.SetAdventureInfo(m_nEventId);
            window?.Get<UIEvent>()?.SetDispatchGuid(_guid);
            return;
        }

        Owner.SendUp(nameof(UIDispatch.HideAllDialog));
        m_kDialog.ShowDialog();
        StopRoutines(nameof(RandomState));
        RunRoutine(nameof(RandomState));
    }

    /// <summary>Puts his name above those of others who stand where he does.</summary>
    /// <param name="names">The names so far: their middles on his map, and how wide they are.</param>
    public void RaiseName(List<(Vector2 Middle, float Width)> names)
    {
        var (place, width) = (Transform.LocalPosition.AsVector2() + new Vector2(0, NameHeight), m_kLabName.TextSize.X);
        while (names.Exists(other => MathF.Abs(other.Middle.Y - place.Y) < NameLine
            && MathF.Abs(other.Middle.X - place.X) < ((other.Width + width) / 2) + NameGap))
        {
            place.Y += NameLine;
        }

        names.Add((place, width));
        m_kLabName.Transform.LocalPosition =
            m_kLabName.Transform.LocalPosition with { Y = place.Y - Transform.LocalPosition.Y };
    }

    public void HideMyDialog() => m_kDialog.HideDialog();

    public void PlayAnim(string strName)
    {
        if (m_kNPCClips == null)
        {
            return;
        }

        if (!m_kNPCClips.IsPlaying(strName))
        {
            m_kNPCClips.Play(strName);
        }
        else if (strName == "run")
        {
            Move();
        }
    }

    public void Move()
    {
        var way = m_ePos switch
        {
            NPCPos.NPC_Up => Vector3.UnitY,
            NPCPos.NPC_Down => -Vector3.UnitY,
            NPCPos.NPC_Left => -Vector3.UnitX,
            _ => Vector3.UnitX,
        };
        Transform.LocalPosition += bFreezeFlag ? Vector3.Zero : way * Speed * FrameTime.Delta;
    }

    public void RandomTowards()
    {
        m_ePos = bFreezeFlag ? m_ePos : (NPCPos)Chance.Range((int)NPCPos.NPC_Up, (int)NPCPos.NPC_Right + 1);
        m_kNpc.OrNull()?.Transform.LocalRotation =
            bFreezeFlag ? qTowardCenter : m_ePos is NPCPos.NPC_Up or NPCPos.NPC_Left ? qTowardsLeft : qTowardsRight;
    }

    public IEnumerator StartRandomState()
    {
        yield return new WaitSeconds(Chance.Range(0f, FirstDecision));
        RunRoutine(nameof(RandomState));
    }

    /// <summary>Makes a new decision every few seconds.</summary>
    public IEnumerator RandomState()
    {
        while (true)
        {
            m_eState = (bFreezeFlag, Chance.Range(0, 10)) switch
            {
                (true, _) => m_eState == NPCState.NPC_GetEvent ? NPCState.NPC_Idle : NPCState.NPC_GetEvent,
                (false, < 2) => NPCState.NPC_Down,
                (false, < 6) => NPCState.NPC_Idle,
                _ => NPCState.NPC_Run,
            };
            m_kSleep.SetActive(m_eState == NPCState.NPC_Down);
            RandomTowards();
            if (Chance.Range(0, 25) <= 1)
            {
                m_kDialog.ShowDialog();
            }

            yield return new WaitSeconds(BetweenDecisions);
        }
    }

    // The map hides everybody before it is filled again, which stops his decisions; they start again here.
    protected override void OnSwitchedOn()
    {
        if (m_kNpc != null)
        {
            RunRoutine(nameof(StartRandomState));
        }
    }

    protected override void OnEveryFrame()
    {
        if (m_kNpc == null)
        {
            return;
        }

        var place = Transform.LocalPosition;
        Transform.LocalPosition =
            place with
            {
                X = Math.Clamp(place.X, _bounds.Left, _bounds.Right),
                Y = Math.Clamp(place.Y, _bounds.Bottom, _bounds.Top),
            };
        PlayAnim(m_eState switch
        {
            NPCState.NPC_Down => "down",
            NPCState.NPC_Idle => "idle",
            NPCState.NPC_Run => "run",
            _ => "idle02",
        });
    }

    private void Embody(SceneObject model, int speech)
    {
        m_kNpc = UITree.Copy(Owner, model);
        m_kNpc.Transform.LocalRotation = qTowardsRight;
        m_kNpc.Transform.LocalScale = new Vector3(FigureScale);
        m_kNpc.SetActive(true);
        m_kNPCClips = m_kNpc.GetBelow<ClipPlayer>(true);
        Transform.LocalPosition = new Vector3(Chance.Range(_bounds.Left, _bounds.Right),
            Chance.Range(_bounds.Bottom, _bounds.Top), Depth);
        m_kDialog.SetDialogDate(speech);
        RunRoutine(nameof(StartRandomState));
    }
}
