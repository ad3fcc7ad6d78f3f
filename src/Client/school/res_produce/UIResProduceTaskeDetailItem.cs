using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A condition of an errand. A tap explains it.</summary>
public class UIResProduceTaskeDetailItem : Component
{
    private const int Defending = 1;

    private static readonly Color _defending = new(73 / 255f, 115 / 255f, 163 / 255f);
    private static readonly Color _attacking = new(176 / 255f, 62 / 255f, 93 / 255f);

    [Layout] public UIPicture m_kTexIcon;
    [Layout] public UILabel m_kLabDesc;
    [Layout] public SceneObject m_kObjGet;

    private CSVResProductTaskCondition.Item? m_kItem;

    public void SetData(int nId, bool bGet)
    {
        m_kItem = CSVResProductTaskCondition.Instance().GetItem(nId);
        Owner.SetActive(m_kItem is not null);
        if (m_kItem is not { } row)
        {
            return;
        }

        var (path, text) = (UIResProduce.Manor.GetConditionIcon(nId, SysResProduce.Full),
            UIResProduce.Manor.GetConditionIcon(nId, SysResProduce.Short));
        var type = (EResTaskConditionType)row.nType;
        m_kTexIcon.color = type == EResTaskConditionType.ERTCT_Passive ? ColorOf(CellNumbers.First(row.strValue)) : Color.White;
        m_kTexIcon.Owner.SetActive(path.Length > 0);
        if (path.Length > 0)
        {
            RenderUtility.LoadUITextureColored(m_kTexIcon, path, true);
        }

        m_kLabDesc.Owner.SetActive(text.Length > 0);
        m_kLabDesc.text = text;
        m_kLabDesc.fontSize = type == EResTaskConditionType.ERTCT_Nation ? 30 : 18;
        m_kLabDesc.Transform.LocalPosition = new Vector3(0, type == EResTaskConditionType.ERTCT_Zhanli ? -22 : -4, 0);
        m_kObjGet.SetActive(bGet);
    }

    public void OnClick()
    {
        if (m_kItem is { } row)
        {
            CardLook.ShowTip(this,
                SYSInfoSystem.Instance().GetNormalTextData(ConstString.Lan("UI_ResProduceNotice40"), row.StrDesc));
        }
    }

    private static Color ColorOf(int skillType)
    {
        var cards = SYSCardSystem.Instance();
        var skill = cards.GetPassiveSkillIdByType(skillType);
        return CSVPassiveSkill.Instance().GetItem(skill) is null ? Color.White
            : cards.GetPassiveSkillBigType(skill) == Defending ? _defending : _attacking;
    }
}
