using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>One shelf of a general: locked, empty, or with a book of its colour.</summary>
public class UICardWarriorsEquipmentItem : Component
{

    [Layout] public UIPicture m_kTexBroder;
    [Layout] public UIPicture m_kTexBookIcon;
    [Layout(Optional = true)] public SceneObject? m_kTexLock;
    [Layout] public SceneObject m_kFree;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabLevel;
    [Layout] public UILabel m_kLabBook;

    private int _guid;
    private int _book;
    private int m_nIndex = -1;
    private int m_nLimitLevel;
    private CSVTrainingBookGridType.Item? m_kItem;

    private bool IsOpen => SYSCardSystem.Instance().FindOneCard(_guid)?.GetLevel() >= m_nLimitLevel;

    public void SetData(int nIndex, int nGuid, int nBookType, TrainingCardData kCardData)
    {
        if (CSVTrainingBookGridType.Instance().GetItem(nBookType) is not { } type || nGuid == SYSCardSystem.INVALID_GUID)
        {
            return;
        }

        var id = kCardData.iBookID.At(nIndex);
        if (nGuid == _guid && id > 0 && id != _book)
        {
            CardLook.Play(ResourcePaths.AudioPath.UI_UPGRADE);
            UIMotion.DropSlot(m_kTexBookIcon.Owner, 1, 0, 1);
        }

        (m_nIndex, _guid, m_kItem, _book) = (nIndex, nGuid, type, id);
        m_nLimitLevel = Training.SlotLevel(nIndex, UT_IniConfigSystem.Instance().GetIntValue);
        Owner.Name = $"Shelf{nIndex}";
        RenderUtility.LoadUITextureColored(m_kTexBroder, type.strBroderPath, true);
        ShowName(type, id <= 0);
        ShowBook(id);
    }

    public void OnClick()
    {
        // Whoever has lost his level, by a legacy or a star-up, still gives his books back.
        if (!IsOpen && _book <= 0)
        {
            SYSInfoSystem.Toast(ConstString.LanFormat("UI_TrainingText15", m_nLimitLevel));
        }
        else if (m_kItem is not null
            && UIManager.Instance().ShowUI(FULLSCREENUI.UI_BookSelect, false, 0, 0, null, null)?.Get<UIBookSelect>()
                is { } picker)
        {
            picker.m_eventOnBookSelect += Choose;
            picker.SetParams(m_kItem.id, EBookSelectSortType.EBSS_Color, true);
        }
    }

    private void ShowName(CSVTrainingBookGridType.Item type, bool isEmpty)
    {
        m_kTexLock.OrNull()?.SetActive(!IsOpen);
        m_kFree.SetActive(IsOpen && isEmpty);
        m_kLabName.Owner.SetActive(isEmpty);
        (m_kLabName.text, m_kLabName.color, m_kLabName.fontSize) =
            IsOpen ? (type.strTypeName, Color.White, 20) : (StringHelper.Level(m_nLimitLevel), TrainingLook.Quiet, 18);
        m_kLabName.Transform.LocalPosition = new Vector3(0, IsOpen ? -3 : -21, 0);
    }

    private void ShowBook(int id)
    {
        var book = CSVTrainingBookInfo.Instance().GetItem(id);
        m_kTexBookIcon.Owner.SetActive(book is not null);
        m_kLabLevel.Owner.SetActive(id > 0);
        m_kLabLevel.text = book is null ? "error" : StringHelper.Level(book.nLevel);
        m_kLabBook.text = book?.strName ?? "";
        if (book is not null)
        {
            RenderUtility.LoadUITextureColored(m_kTexBookIcon, book.strIcon, true);
        }
    }

    private void Choose(List<int> chosen)
    {
        var trainer = TrainingLook.Trainer;
        if (chosen is not [var id, ..])
        {
            return;
        }

        if (id < 1)
        {
            trainer.OnReqUnUseTrainingBook(_guid, m_nIndex);
        }
        else if (trainer.GetTrainingCardData(_guid) is not null || !trainer.CheckTrainingBookEquipCountMax())
        {
            trainer.OnReqUseTrainingBook(_guid, m_nIndex, CSVTrainingBookInfo.Instance().GetItem(id));
        }
        else
        {
            SYSInfoSystem.ToastKey("UI_Equip_Trainning_Book_Card_Limit");
        }
    }
}
