using System.Globalization;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A row that shows an activity and the hour at which it opens.</summary>
public class UIActivityItem : UIDragBaseItem
{
    public class UIData
    {
        public long mOpenTime;
        public long mCloseTime;
        public int mActivityID;
        public int mIndex;
    }

    [Layout] public UIPicture m_kTexActivity;
    [Layout] public UILabel m_kLabActivity;
    [Layout] public UILabel m_kLabActivityCost;
    [Layout] public UILabel m_kLabOpenTime;
    [Layout] public SceneObject m_kBtnBG;
    [Layout] public SceneObject m_kSpriteSelected;

    public long mOpenTime;
    public long mCloseTime;
    public int mActivityID;
    public int mIndex;
    public bool mLoadTex;
    public float mTimer;

    public override void RefreshData()
    {
        if (Data is not UIData data)
        {
            return;
        }

        (mOpenTime, mCloseTime, mActivityID, mIndex) = (data.mOpenTime, data.mCloseTime, data.mActivityID, data.mIndex);
        if (CSVActivity.Instance().GetItem(mActivityID) is { } row)
        {
            mLoadTex = false;
            if (RenderUtility.LoadUITextureColored(m_kTexActivity, row.strMiniPic, true))
            {
                m_kTexActivity.TakeOwnSize();
            }

            m_kLabActivity.text = row.strDefaultTitle;
            m_kLabActivityCost.text = SYSActivitySystem.Instance().GetActivityLastTime(mActivityID);
        }

        RefreshTime();
    }

    /// <summary>For lists that grey their rows; these stay as they are.</summary>
    public void SetTexEnable(bool bEnable)
    {
    }

    public override void OnDragSelect(bool bSelect) => m_kSpriteSelected.SetActive(bSelect);

    /// <summary>An activity that is already open shows no hour.</summary>
    public void RefreshTime()
    {
        var opens = UT_TimeSystem.CTimeToDate((ulong)mOpenTime);
        m_kLabOpenTime.text = mOpenTime == 0 ? "" : string.Create(CultureInfo.InvariantCulture, $"{opens.Hour}:{opens.Minute:00}")
            + ConstString.Lan("UI_Activity_Open");
    }

    public void OnBtnBG(SceneObject? go) => SYSActivitySystem.Instance().SetCurrentShowIndex(mIndex);

    protected override void OnCreated()
    {
        base.OnCreated();
        UIEventListener.Get(m_kBtnBG).onClick = OnBtnBG;
    }

    protected override void OnEveryFrame()
    {
        mLoadTex |= m_kTexActivity.m_bLoaded;
        mTimer += FrameTime.Delta;
        if (mTimer > 1)
        {
            mTimer = 0;
            RefreshTime();
        }
    }
}
